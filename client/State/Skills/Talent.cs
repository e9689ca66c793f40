using System.Text.Json.Nodes;
using Containers;
using QMNet;
using QMResources;

namespace Skills;

/// <summary>A talent's part in the chain of its group.</summary>
public enum TalentTag { Unknown = -1, Skill = 0, Tier = 1, Ability = 2 }

/// <summary>What a group improves. None stands for all of them where talents are chosen by kind.</summary>
public enum TalentType { None = 0, Skill = 1, Unit = 2, Spell = 3 }

public sealed record Talent(
    string id, PictureKey Image, string group, TalentTag tag, int level, string[] requierments, ResourceValueTuple price, TalentType Type)
{
    public Talent(JsonNode? talent, PictureNames pictures) : this(
        talent.Text("id"), GetImage(talent, pictures), talent.Text("groupId"), talent.Text("tag").ToTalentTag(), talent.Int("level"),
        [.. talent.Items("requirements").Select(r => r.Text())],
        new(talent.Child("price").Text("resourceId"), talent.Child("price").Long("count")), talent.Text("typeId").ToTalentType()) { }

    /// <summary>A talent looks like what it improves, unless only the server knows a picture for that.</summary>
    private static PictureKey GetImage(JsonNode? talent, PictureNames pictures)
    {
        var kind = new ImagesContainer(pictures, talent.Text("typeId").ToTalentType() switch
        {
            TalentType.Unit => "units",
            TalentType.Spell => "spells",
            _ => "values",
        });
        var (group, image) = (talent.Text("groupId"), talent.Text("imageId"));
        return kind.Get(image == "" || kind.KnowsKind(group) ? group : image);
    }
}

public static class TalentTexts
{
    public static TalentTag ToTalentTag(this string? text) => text switch { "tier" => TalentTag.Tier, "ability" => TalentTag.Ability, _ => TalentTag.Skill };
    public static TalentType ToTalentType(this string? text) => text switch { "unit" => TalentType.Unit, "spell" => TalentType.Spell, _ => TalentType.Skill };
    public static string AsString(this TalentType type) => type switch { TalentType.Unit => "unit", TalentType.Spell => "spell", _ => "skill" };
}
