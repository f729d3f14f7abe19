using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace QJX.Effect;

/// <summary>Something on the ground that appears, stays for a while and goes.</summary>
public sealed class FarshoreDecalRun : VeltBehaviour
{
    static readonly int Disslution = Shader.PropertyId("_Disslution");

    /// <summary>Seconds that it takes to come and to go, and those between.</summary>
    public float STimeRangeAnimation = 3, BTimeRangeAnimation = 3, MaxTime = 50;
    public float StartMaxValue = 1, StartMinValue;

    /// <summary>How far it had come in the last frame.</summary>
    public float DisslutionValue;
    public bool Rest;
    public float showTime;
    MeshRenderer? renderer;
    float TempValue;

    protected override void Awake() => renderer = GetComponent<MeshRenderer>();

    protected override void OnEnable()
    {
        TempValue = 0;
        Write(0);
    }

    protected override void Update()
    {
        if (Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE)
            return;
        TempValue += Time.DeltaTime;
        var left = TempValue - STimeRangeAnimation - MaxTime;
        var value = StartMinValue + StartMaxValue * (left < 0 ? Part(TempValue, STimeRangeAnimation) : 1 - Part(left, BTimeRangeAnimation));
        if (left < 0)
            DisslutionValue = value;
        Write(value);
    }

    static float Part(float time, float range) => range > 0 ? Math.Clamp(time / range, 0, 1) : 1;

    /// <summary>Others of the same material have their own time.</summary>
    void Write(float value)
    {
        if (renderer is not { } target)
            return;
        var block = ZMaterialPropertyBlock.Rent();
        target.GetPropertyBlock(block.Mpb);
        block.Mpb.SetFloat(Disslution, value);
        target.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }
}
