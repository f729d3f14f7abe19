/*
 * Builds the tweens that one configuration record describes for a canvas group's object. The
 * constructor picks at most one move, one rotation and one scale tween by their types, then adds
 * the colour and canvas group tweens whose flags are set. Of skips a missing curve, and the
 * private Add gives each tween the timing they share. SaveProviderData writes the group's present
 * rect and alpha into the same record, from which Restoration reads them.
 */
namespace Orvex.ZUi;

/// <summary>The tweens that a configuration file gives to one of the view's groups.</summary>
public sealed class ZMotweenProviderData : TweenSet
{
    /// <summary>
    /// Data and CanvasGroup are assigned before the first Add, because Add reads both for each
    /// tween.
    /// </summary>
    public ZMotweenProviderData(MotweenProviderConfigData data, CanvasGroup canvasGroup)
    {
        (Data, CanvasGroup) = (data, canvasGroup);
        // A type outside the four listed gives null, which Add ignores. Type X with a curve in
        // MoveData adds one ZTweenXMoveData; with MoveData null it adds nothing.
        Add(data.MoveType switch
        {
            MotweenProviderConfigMoveType.All => Of(data.MoveData, static c => new ZTweenMoveData(c)),
            MotweenProviderConfigMoveType.X => Of(data.MoveData, static c => new ZTweenXMoveData(c)),
            MotweenProviderConfigMoveType.Y => Of(data.MoveData, static c => new ZTweenYMoveData(c)),
            MotweenProviderConfigMoveType.Z => Of(data.MoveData, static c => new ZTweenZMoveData(c)),
            _ => null,
        });
        Add(data.RotationType switch
        {
            MotweenProviderConfigRotationType.All => Of(data.RotationData, static c => new ZTweenRotData(c)),
            MotweenProviderConfigRotationType.X => Of(data.RotationData, static c => new ZTweenXRotData(c)),
            MotweenProviderConfigRotationType.Y => Of(data.RotationData, static c => new ZTweenYRotData(c)),
            MotweenProviderConfigRotationType.Z => Of(data.RotationData, static c => new ZTweenZRotData(c)),
            _ => null,
        });
        Add(data.ScaleType switch
        {
            MotweenProviderConfigScaleType.All => Of(data.ScaleData, static c => new ZTweenScaleData(c)),
            MotweenProviderConfigScaleType.X => Of(data.ScaleData, static c => new ZTweenXScaleData(c)),
            MotweenProviderConfigScaleType.Y => Of(data.ScaleData, static c => new ZTweenYScaleData(c)),
            MotweenProviderConfigScaleType.Z => Of(data.ScaleData, static c => new ZTweenZScaleData(c)),
            _ => null,
        });
        if (data.IsUseColorData)
            Add(Of(data.ColorData, static c => new ZTweenColorData(c)));
        if (data.IsUseCanvasGroupData)
            Add(Of(data.CanvasGroupData, static c => new ZTweenCanvasGroupData(c)));
    }

    public MotweenProviderConfigData Data { get; }
    public CanvasGroup CanvasGroup { get; }

    public void SaveProviderData()
    {
        var now = new ZProviderRectData();
        now.Capture((RectTransform)CanvasGroup.Transform, CanvasGroup.Alpha);
        // Replaces the earlier capture, so Restoration knows only the latest one.
        Data.RectData = new(now);
    }

    public void Restoration() => Restoration(Data.RectData);

    static ZTweenDataBase? Of(MotweenProviderConfigCurve? curve, Func<MotweenProviderConfigCurve, ZTweenDataBase> make) => curve == null ? null : make(curve);

    void Add(ZTweenDataBase? property)
    {
        // Three arguments select the inherited overload, so this does not call itself.
        if (property != null)
            Add(property, CanvasGroup.Scenode, new(Data.Duration, Data.TimeScale, Data.Delay, Data.Loops, Data.LoopType, Data.Relative));
    }
}
