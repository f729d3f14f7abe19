/*
 * Drives the offsets of the main and the vertex texture with the clip's time. On each update a
 * channel that is switched on hands its delay, speed, two curves and once flag to the inherited
 * UVOffset or VertexUVOffset. Both get the same property block, and each can run without the
 * other.
 */
using VeltEngine;

namespace QJX.TimeLine;

/// <summary>Textures that pass over the surface, or let it wave.</summary>
[Serializable]
public abstract class OffsetChannels<TShader> : EffectChannels<TShader> where TShader : IEffectShader
{
    public bool useMainTexOffset, mainTexUseOnce;
    public float mainTexOffsetDelayTime;
    public Vector2 mainTexOffsetSpeed;
    public KeyframeCurve mainTexSpeedCurve01 = Straight, mainTexSpeedCurve02 = Straight;

    public bool useVertexTexOffset, vertexUseOnce;
    public float vertexOffsetDelayTime;
    public Vector2 vertexOffsetSpeed;
    public KeyframeCurve vertexSpeedCurve01 = Straight, vertexSpeedCurve02 = Straight;

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block)
    {
        if (useMainTexOffset)
            UVOffset(currentTime, mainTexOffsetDelayTime, mainTexOffsetSpeed, mainTexSpeedCurve01, mainTexSpeedCurve02, mainTexUseOnce, block);
        if (useVertexTexOffset)
            VertexUVOffset(currentTime, vertexOffsetDelayTime, vertexOffsetSpeed, vertexSpeedCurve01, vertexSpeedCurve02, vertexUseOnce, block);
    }
}
