using VeltEngine;

namespace Orvex.ZUi;

/// <summary>Belongs to the root of a scene: its objects by the names that scripts use.</summary>
public sealed class ZUnrealSceneGOBinder : VeltBehaviour
{
    public List<ZUnrealSceneGOBinderInfo> Binder = [];

    public Scenode? GetScenodeByName(string name) => Binder.Find(entry => entry.Name == name)?.Go;
}
