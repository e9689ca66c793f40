using QMNet;
using QMNet.Packets.Reflection;
using QMResources;

namespace UI.StrategicMap;

/// <summary>A bot offers its army for a price.</summary>
public sealed class DiplomacyDialog : UIDialog
{
    private IWarningMessage _question = null!;
    private IReflectionNetManager reflection = null!;

    public void Show(string botId, UnitSlot[] army, ResourceValueTuple[] price) =>
        _question.Show($"{I18N.Instance.GetString("diplomacy.header")}: {string.Join(", ", army.Select(u => $"{u.Count} {I18N.Instance.GetServerString($"units.{u.Uid}")}"))}",
            I18N.Instance.GetString("diplomacy.accept"), I18N.Instance.GetString("diplomacy.refuse"), () => reflection.SendPacket(new AcceptBotArmy(botId)));

    private void Initialize(IWarningMessage question, IReflectionNetManager reflectionNet) => (_question, reflection) = (question, reflectionNet);
}
