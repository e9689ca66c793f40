using Engine.Widgets;
using QMNet;
using QMNet.Packets.Reflection;

namespace UI.StrategicMap;

/// <summary>Asks whether to give up the shield for an attack on another hero.</summary>
public sealed class AttackConfirmDialog : UIDialog
{
    private IReflectionNetManager _reflection = null!;
    private PopupBox _box = null!;
    private string _targetId = "";

    private void Initialize(IReflectionNetManager reflection, Screen screen)
    {
        _reflection = reflection;
        var texts = I18N.Instance;
        _box = new(screen, "attackconfirm")
        {
            Header = texts.GetString("attackconfirm.header"), Message = texts.GetString("attackconfirm.info"),
            AcceptText = texts.GetString("attackconfirm.confirm"), CancelText = texts.GetString("attackconfirm.cancel"),
        };
        _box.Accepted += Attack;
        _box.Declined += _box.Hide;
        // Whoever is attacked has another question to answer.
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", _ => _box.Hide());
    }

    public void Show(string targetId)
    {
        _targetId = targetId;
        _box.Show();
    }

    public void Attack()
    {
        if (_targetId == "") return;
        _reflection.SendPacket(new Challenge(_targetId));
        _box.Hide();
    }

    protected override void OnDestroy()
    {
        _box.Remove();
        base.OnDestroy();
    }
}
