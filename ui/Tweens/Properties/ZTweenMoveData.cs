/*
 * Moves along all three axes at once, from from_ or from the target's present place.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenMoveData : ZTweenMoveDataBase<Vector3>
{
    public ZTweenMoveData() { }

    public ZTweenMoveData(MotweenProviderConfigCurve config) : base(config, static v => (Vector3)v) { }

    /// <summary>
    /// On anchors the start has depth 0, since Write puts the target's own depth back in.
    /// </summary>
    private protected override void OnInit() => curVal = !ingoreForm_ ? from_ : IsAnchorPos ? Place with { Z = 0 } : Place;

    /// <summary>Anchors know no depth.</summary>
    private protected override void Write(Vector3 value) => Place = IsAnchorPos ? value with { Z = Place.Z } : value;

    private protected override void Restore(Vector3 place) => Write(place);
}
