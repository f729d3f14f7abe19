using VeltEngine;

namespace Magic;

/// <summary>By which makers of a skill move the place of an event.</summary>
public sealed class EventHandleTool : VeltBehaviour
{
    public EventBehaviour? eventBehaviour;
    public Vector3 _pos, _scl;
    public Quaternion _rot;
    public bool isUpdate;
}
