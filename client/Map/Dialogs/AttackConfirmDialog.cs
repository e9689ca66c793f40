using QMNet;
using StrategicalMap;

namespace UI.StrategicMap;

/// <summary>Asks whether to give up the shield for an attack on another hero.</summary>
public sealed class AttackConfirmDialog() : PopupDialog("attackconfirm")
{
    private Attacks _attacks = null!;
    private string _targetId = "";

    private void Initialize(IReflectionNetManager reflection, Attacks attacks)
    {
        _attacks = attacks;
        (Box.Header, Box.Message) = (Say("attackconfirm.header"), Say("attackconfirm.info"));
        (Box.AcceptText, Box.CancelText) = (Say("attackconfirm.confirm"), Say("attackconfirm.cancel"));
        // Whoever is attacked has another question to answer.
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", _ => Box.Hide());
    }

    public void Show(string targetId)
    {
        _targetId = targetId;
        Box.Show();
    }

    public void Attack()
    {
        if (_targetId == "") return;
        _attacks.Challenge(_targetId);
        Box.Hide();
    }

    protected override void Accept() => Attack();
}
