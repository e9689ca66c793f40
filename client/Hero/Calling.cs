using Player;

namespace UI;

/// <summary>What heroes are called by: their race, and their class once they have one.</summary>
internal static class Calling
{
    public static string Of(Identity hero, string between)
    {
        var texts = I18N.Instance;
        string[] names = [texts.GetServerOrClientString($"races.{hero.Race}"), texts.GetServerOrClientString($"classes.{hero.ClassId}.name")];
        return string.Join(between, names.Where(name => name != ""));
    }
}
