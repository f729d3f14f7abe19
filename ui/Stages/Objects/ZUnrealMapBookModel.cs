/*
 * Changes single models of a row by their index: outline, saturation, layer, animation and the
 * dissolve of a new one. ModelAt finds the model, and an index outside the row or a destroyed
 * model makes the call do nothing. Shader values go through Write to the one renderer. Movement of
 * the whole row is left to the base class, while the dissolve has one tween here for all models.
 */
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>A row of models to choose from; those that are not found yet are grey, and a new one appears out of dust.</summary>
public sealed class ZUnrealMapBookModel : ZUnrealSceneModelBase
{
    static readonly int DissolveValue_ = Shader.PropertyId("_DissulveValue"), UseOutLine_ = Shader.PropertyId("_UseOutLine"), Saturation_ = Shader.PropertyId("_Saturation");

    public Scenode?[] showModelGo_ = [];
    Tween? tweenDissolve_;

    public static ZUnrealMapBookModel? GetZUnrealMapBookModelComp(Scenode? go) => go ? go!.GetComponent<ZUnrealMapBookModel>() : null;

    /// <summary>
    /// The cast turns -1 into 4294967295, so one comparison rejects both negative and too large
    /// indexes.
    /// </summary>
    Scenode? ModelAt(int index) => (uint)index < (uint)showModelGo_.Length && showModelGo_[index] is { } model && model ? model : null;

    public void SetModelSelect(int index, bool select) => Write(ModelAt(index), UseOutLine_, select ? 1 : 0);

    public void SetModelGray(int index, bool gray) => Write(ModelAt(index), Saturation_, gray ? 0 : 1);

    /// <summary>
    /// Written to the renderer's property block, so other models that share the material keep their
    /// look.
    /// </summary>
    static void Write(Scenode? model, int property, float value) => model?.GetComponent<Renderer>()?.Write(values => values.SetFloat(property, value));

    /// <summary>
    /// The animator is looked for on the model's parent, not on the model.
    /// </summary>
    public void PlayAnim(int index, string animName) => ModelAt(index)?.Transform.Parent?.Scenode.GetComponent<Animator>()?.Play(animName);

    /// <summary>
    /// Only the layer of this one object changes; it stays active, and a dissolve goes on
    /// meanwhile.
    /// </summary>
    public void SetModelVisible(int index, bool visible) => ModelAt(index)?.Layer = visible ? ZLayerUtils.LAYER_UNREALSCENE : ZLayerUtils.LAYER_INVISIBLE;

    public void SetModelPosAnim(Vector3 value, float duration) => SetTransLocalPosAnim(value, duration);
    public void SetModelScaleAnim(Vector3 value, float duration) => SetTransLocalScaleAnim(value, duration);
    public void SetModelRotAnim(Vector3 value, float duration) => SetTransRotAnim(value, duration);

    /// <summary>Begins where the material says; another one that still appears stays as it is.</summary>
    public void SetUnlockAnim(int index, float value, float duration)
    {
        tweenDissolve_?.Kill();
        tweenDissolve_ = null;
        // The start is read from the shared material, which Write does not change, so a repeated
        // unlock does not go on from where the last one stopped. Without a renderer or material it
        // is 0.
        if (ModelAt(index) is { } model)
            tweenDissolve_ = Tweens.To(() => model.GetComponent<Renderer>()?.SharedMaterial?.GetFloat(DissolveValue_) ?? 0, now => Write(model, DissolveValue_, now), value, duration);
    }

    private protected override void OnStopMoving()
    {
        tweenDissolve_?.Kill();
        tweenDissolve_ = null;
    }
}
