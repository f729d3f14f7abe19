using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets scripts take its object out of a layout and put it aside.</summary>
public sealed class ZLayoutElement : VeltBehaviour, IWidget
{
    [field: SerializeField] public ZWidget? BelongLayout { get; private set; }

    /// <summary>Marks where it waits while it is out.</summary>
    [SerializeField] ZWidget? emptyPos_;

    public string DefaultName => "ZLayoutElement";
    public string ShortName => "layoutElement";

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    public void SetIgnoreLayout(bool isIgnore)
    {
        if (GetComponent<LayoutElement>() is { } element)
            element.IgnoreLayout = isIgnore;
        if (isIgnore && emptyPos_)
            GetComponent<ZWidget>()?.SetPosition(emptyPos_!.GetPosition());
    }
}
