namespace Orvex.ZUi;

/// <summary>A node of the order in which a view is drawn: it lies <see cref="OffsetDepth"/> above its parent.</summary>
public interface IUpdateDepth
{
    IUpdateDepth? ParentDepth { get; set; }
    int OffsetDepth { get; }
    int Depth { get; }

    /// <param name="depth">That of the parent.</param>
    /// <param name="forceUpdate">Visits everything below even when nothing changed here.</param>
    void UpdateDepth(int depth, bool forceUpdate);

    void AddChildDepth(IUpdateDepth childDepth);
    void RemoveChildDepth(IUpdateDepth childDepth);
}
