using QMNet;
using QMNet.Packets.Reflection;

namespace UI.StrategicMap;

/// <summary>Asks whether to give up the shield for an attack on another hero.</summary>
public sealed class AttackConfirmDialog() : PopupDialog("attackconfirm")
{
    private IReflectionNetManager _reflection = null!;
    private string _targetId = "";

    private void Initialize(IReflectionNetManager reflection)
    {
        _reflection = reflection;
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
        _reflection.SendPacket(new Challenge(_targetId));
        Box.Hide();
    }

    protected override void Accept() => Attack();
}
