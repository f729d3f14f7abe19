using VeltEngine;

namespace Cutscene;

/// <summary>Things of a scene that cutscenes move, show and hide, by their names.</summary>
public sealed class SceneStaticObjectCollector : VeltBehaviour
{
    static SceneStaticObjectCollector? instance;

    public Dictionary<string, Scenode> SceneObjectDict = [];

    /// <summary>That of the newest scene; scenes without one have an empty one.</summary>
    public static SceneStaticObjectCollector Instance
    {
        get
        {
            if (instance is not { } known || !known)
                instance = FindFirst<SceneStaticObjectCollector>() ?? new Scenode(typeof(SceneStaticObjectCollector).FullName!).AddComponent<SceneStaticObjectCollector>();
            return instance;
        }
        set => instance = value;
    }

    protected override void Awake() => instance = this;
}
