using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Something that happened to a state since the last frame.</summary>
public struct AnimatorControllerEventComponent(uint stateID, AnimatorControllerEventComponent.EventType eventType, int layerIndex) : IBufferElement, IEnableable
{
    /// <summary><see cref="StateRelease"/>: nothing needs what the state plays any more.</summary>
    public enum EventType { StateEnter = 0, StateExit = 1, StateFinished = 2, StateLoopEnd = 3, StateRelease = 4 }

    public uint stateID = stateID;
    public EventType eventType = eventType;
    public int layerIndex = layerIndex;
}
