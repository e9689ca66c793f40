using Engine.Scenes;

namespace StrategicalMap;

public delegate void OnTalkRequest(string portretId, string npcId);

/// <summary>Somebody of a location to whom the own hero can talk when it stands before him.</summary>
public sealed class NPCBehaviour(MapObject who, Greeting greeting) : Component
{
    public event OnTalkRequest? onTalkRequest;

    public string id => who.DbId;
    public bool isAroundPlayer => greeting.IsNear;

    public void SendTalkRequest()
    {
        greeting.Say();
        onTalkRequest?.Invoke(who.PortraitId, id);
    }
}
