using Engine.Painting;

namespace UI;

/// <summary>The faces of people who speak to the hero. Some have their own, others that of a troop or a hero.</summary>
public static class People
{
    /// <summary>Null when nobody is known by this id.</summary>
    public static Figure? FindPerson(this PictureTable pictures, string portraitId) =>
        pictures.Find($"people/{portraitId}") ?? pictures.Find($"units/{portraitId}") ?? pictures.Find($"heroes/{portraitId}");

    public static Figure Person(this PictureTable pictures, string portraitId) => pictures.FindPerson(portraitId) ?? pictures["people/*"];
}
