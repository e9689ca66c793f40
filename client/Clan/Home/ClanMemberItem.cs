using Engine.Widgets;

namespace UI.Clans;

/// <summary>What a row of the list shows, ready for the eye.</summary>
/// <param name="Portrait">The hero's race and class.</param>
/// <param name="RoleId">"recruit" for those who ask to join.</param>
public readonly record struct ClanAbstractItemData(string Portrait, string UserName, string UserId, string HeroId, string RoleId, string Role, string Level)
{
    /// <summary>A role that this client does not know goes by the server's name.</summary>
    public static ClanAbstractItemData Of(ClanMemberData hero) => new(
        hero.Race + hero.ClassId, hero.Username, hero.UserId, hero.HeroId, hero.RoleId,
        Say($"clan.item.role.{hero.RoleId}") is { Length: > 0 } role ? role : Markup.Escape(hero.RoleId), Say("clan.item.level").Fill(hero.Level));
}

/// <summary>Something that can be done about a hero.</summary>
/// <param name="Sprite">Also names its text.</param>
public readonly record struct ClanItemButtonData(string Sprite, bool IsActive, Action<ClanMemberItem> Action);

public enum ClanItemType { None, Member, Request }

/// <summary>A member, or a hero who asks to join, in the list of the clan.</summary>
public sealed class ClanMemberItem(ClanAbstractItemData data, params ClanItemButtonData[] buttons)
{
    public const string Recruit = "recruit";

    /// <summary>It looks different now.</summary>
    public event Action? Changed;

    public ClanAbstractItemData Data { get; private set; } = data;
    public IReadOnlyList<ClanItemButtonData> Buttons { get; private set; } = buttons;
    public HeroData HeroData => new(Data.UserId, Data.HeroId, Data.UserName);
    public ClanItemType Type => Data.RoleId == Recruit ? ClanItemType.Request : ClanItemType.Member;
    public bool IsSelected { get; private set; }
    /// <summary>Every other row of those that are seen.</summary>
    public bool IsDark { get; set; }
    /// <summary>They stand where the level stood.</summary>
    public bool ShowsButtons => IsSelected && Buttons.Any(button => button.IsActive);

    public void UpdateData(ClanAbstractItemData data, params ClanItemButtonData[] buttons)
    {
        (Data, Buttons) = (data, buttons);
        Changed?.Invoke();
    }

    public void SetSelected(bool selected)
    {
        IsSelected = selected;
        Changed?.Invoke();
    }
}
