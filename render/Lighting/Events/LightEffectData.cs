namespace Halvor.Rendering;

/// <summary>How the lamp beside it changes, by the names of what happens.</summary>
public sealed class LightEffectData : VeltBehaviour
{
    public Dictionary<string, LightAnimEventMgr.LightAniParam> LightParams = [];
}
