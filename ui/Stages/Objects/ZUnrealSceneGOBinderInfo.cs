using VeltEngine;

namespace Orvex.ZUi;

[Serializable]
public sealed class ZUnrealSceneGOBinderInfo
{
    public string Name = "";
    public Scenode? Go;
}
