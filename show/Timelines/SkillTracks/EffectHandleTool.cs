using VeltEngine;

namespace Magic;

/// <summary>By which makers of a skill move its effect.</summary>
public sealed class EffectHandleTool : VeltBehaviour
{
    public EffectCasterComponent? caster;
    public EffectBehaviour? effectBehaviour;
    public Transform? _parent;
    public Vector3 _pos, _scl;
    public Quaternion _rot;
    public bool isUpdate;
}
