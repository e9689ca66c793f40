using Engine.Scenes;
using QMNet;

namespace StrategicalMap;

/// <summary>The same hero was taken over elsewhere. To come back by itself would throw the other one out in turn.</summary>
public sealed class SecondConnectionListener : Component
{
    private void Initialize(IReflectionNetManager reflection, IErrorHandler errorHandler) =>
        reflection.AddPersistentHandler("Reflection.Disconnected", message =>
        {
            if (message.Text("reason") == ReflectionNetManager.SecondConnection) errorHandler.HandleError(Say("reflection.second-connection"));
        });
}
