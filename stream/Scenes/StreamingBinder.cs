using VeltEngine;

namespace Orvex.Streaming;

/// <summary>Stands on the root of a scene and has its content streamed while the scene is there.</summary>
public sealed class StreamingBinder : VeltBehaviour
{
    /// <summary>The folder of the scene's data; for an additive scene its name.</summary>
    public string ScatteredObjData = "";

    /// <summary>Of the parkour course or story that an additive scene belongs to.</summary>
    public short InternalToken;
    public EEntityLayerType LayerType;

    protected override void OnEnable() => Bind(true);
    protected override void OnDisable() => Bind(false);

    void Bind(bool init)
    {
        if (LayerType == EEntityLayerType.Base)
            StreamingManager.Instance.Register(this, init);
        else
            StreamingManager.Instance.UpdateAdditiveScene(this, init);
    }
}
