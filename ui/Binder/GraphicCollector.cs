using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>The graphics of a view that take hits.</summary>
public sealed class GraphicCollector : VeltBehaviour
{
    public List<Graphic> graphics = [];

    public void Collect()
    {
        GetComponentsInChildren(false, graphics);
        graphics.RemoveAll(graphic => !graphic.RaycastTarget);
    }
}
