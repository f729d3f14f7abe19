/*
 * Moves along one axis by reading the whole place, replacing one component and writing it back.
 * The start is from_ even when ingoreForm_ is set.
 */
namespace Orvex.ZUi;

/// <summary>Moves along one axis and leaves the others alone.</summary>
[Serializable]
public abstract class ZTweenAxisMoveData : ZTweenMoveDataBase<float>
{
    readonly int axis;

    private protected ZTweenAxisMoveData(int axis) => this.axis = axis;

    /// <summary>
    /// The lambda uses the parameter, since the field cannot be read before the base constructor
    /// has run.
    /// </summary>
    private protected ZTweenAxisMoveData(int axis, MotweenProviderConfigCurve config) : base(config, v => v[axis]) => this.axis = axis;

    private protected override void Write(float value)
    {
        var place = Place;
        place[axis] = value;
        Place = place;
    }

    private protected override void Restore(Vector3 place) => Write(place[axis]);
}
