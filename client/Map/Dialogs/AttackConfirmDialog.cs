using QMNet;
using QMNet.Packets.Reflection;

namespace UI.StrategicMap;

/// <summary>Whoever attacks a hero gives up the own shield: better ask.</summary>
public sealed class AttackConfirmDialog : UIDialog
{
    private IWarningMessage _question = null!;
    private IReflectionNetManager reflection = null!;

    public void Show(string targetId) =>
        _question.Show(I18N.Instance.GetString("attackconfirm.info"), I18N.Instance.GetString("attackconfirm.confirm"), I18N.Instance.GetString("attackconfirm.cancel"),
            () => reflection.SendPacket(new Challenge(targetId)));

    private void Initialize(IWarningMessage question, IReflectionNetManager reflectionNet) => (_question, reflection) = (question, reflectionNet);
}
