/*
 * Leaves its mesh empty by adding nothing in OnPopulateMesh, so there is nothing to draw, while
 * the hit test of the base class stays unchanged.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Shows nothing and takes hits.</summary>
public sealed class ZRaycastImage : MaskableGraphic, IWidget
{
    public const string DEFAULT_NAME = "ZRaycastImage";
    public const string SHORT_NAME = "RayImg";

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll() { }

    protected override void OnPopulateMesh(UIMesh m) { }
}
