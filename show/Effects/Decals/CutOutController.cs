/*
 * Plays curves for scale and dissolution on one scene node. OnEnable starts the first pair; Update
 * advances time_ and writes both values until the scale curve's last key, then rests in Duration.
 * Finish switches to the second pair, and when that has run out Update destroys the node. mode_
 * and time_ are the state these methods share.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace QJX.Effect;

/// <summary>Lets a thing grow out of nothing, stand, and shrink away when it is told to.</summary>
public sealed class CutOutController : VeltBehaviour
{
    public enum AnimationMod { Start = 0, Duration = 1, Finish = 2 }

    const float Shortest = 0.0001f;

    static readonly int disslutionValue_ = Shader.PropertyId("_DisslutionValue");

    [SerializeField] Vector3 m_BaseScale = Vector3.One;
    [SerializeField] KeyframeCurve m_TransformScale_Start = KeyframeCurve.Linear(0, 0, 1, 1), m_DisslutionCurve_Start = KeyframeCurve.Linear(0, 0, 1, 1);
    [SerializeField] KeyframeCurve m_TransformScale_Finish = KeyframeCurve.Linear(0, 1, 1, 0), m_DisslutionCurve_Finish = KeyframeCurve.Linear(0, 1, 1, 0);
    MeshRenderer? meshRenderer_;
    AnimationMod mode_;
    float time_;

    /// <summary>One that still grows shrinks from where it is.</summary>
    public void Finish()
    {
        // The part still to grow becomes the part already shrunk. With both lengths 1 and time_ at
        // 0.25 it starts the finish curve at 0.75, where the default line gives 0.25, the size it
        // had. Shortest keeps an empty or zero-length curve from dividing by zero.
        time_ = mode_ == AnimationMod.Start ? (1 - time_ / MathF.Max(LengthOf(m_TransformScale_Start), Shortest)) * LengthOf(m_TransformScale_Finish) : 0;
        mode_ = AnimationMod.Finish;
    }

    protected override void Awake() => meshRenderer_ = GetComponent<MeshRenderer>();

    protected override void OnEnable() => (Transform.LocalScale, mode_, time_) = (m_BaseScale, AnimationMod.Start, 0);

    protected override void OnDisable() => meshRenderer_?.SetPropertyBlock(null);

    protected override void Update()
    {
        // An invisible node keeps its time_ too, so it goes on from the same point once shown.
        if (Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE || mode_ == AnimationMod.Duration)
            return;
        time_ += Time.DeltaTime;
        var (scale, dissolution) = mode_ == AnimationMod.Start ? (m_TransformScale_Start, m_DisslutionCurve_Start) : (m_TransformScale_Finish, m_DisslutionCurve_Finish);
        Transform.LocalScale = m_BaseScale * scale.Evaluate(time_);
        Dissolve(dissolution.Evaluate(time_));
        // The scale curve alone sets the length, and the test follows the writes so that the end
        // values are applied before the mode changes.
        if (time_ <= LengthOf(scale))
            return;
        if (mode_ == AnimationMod.Start)
            (mode_, time_) = (AnimationMod.Duration, 0);
        else
            Destroy(Scenode);
    }

    void Dissolve(float value)
    {
        if (meshRenderer_ is not { } target)
            return;
        var block = ZMaterialPropertyBlock.Rent();
        // SetPropertyBlock replaces the whole block, so what the renderer already has is read
        // first and kept.
        target.GetPropertyBlock(block.Mpb);
        block.Mpb.SetFloat(disslutionValue_, value);
        target.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }

    static float LengthOf(KeyframeCurve curve) => curve.Length > 0 ? curve[^1].Time : 0;
}
