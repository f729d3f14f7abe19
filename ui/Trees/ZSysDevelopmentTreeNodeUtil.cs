/*
 * Loads the lines and nodes of a tree and shows which lines are lit for a set of active nodes.
 * Init has to come first, since the other calls walk the tree it loads and find no lines before
 * that. SetActiveNodes switches the pictures itself, while RefreshAllLine hands each line with its
 * neighbours to listeners. Both use LinksOf to see past a junction.
 */
using Orvex.AOT.ZDensepack;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Lights the lines of a tree from one step that is done to the next. Numbers below 1 are junctions, which have no state of their own.</summary>
public sealed class ZSysDevelopmentTreeNodeUtil : VeltBehaviour
{
    public static readonly string ReadPath = "systemdevelopmenttreeinfo/";

    const string Picture = "img_line";

    /// <summary>Of the file with the lines.</summary>
    public new string Name = "";

    ZSysDevTreeInfo treeInfo_ = new();
    ZSysDevelopTreeActiveType activeType_;
    ZUIBinder? treeUIBinder_;
    ZVeltEvent<ZSysDevelopRefreshLineInfo>? lineRefreshEvent_;

    public ZUIBinder? TreeUIbinder => treeUIBinder_ ? treeUIBinder_ : treeUIBinder_ = GetComponent<ZUIBinder>();

    public ZVeltEvent<ZSysDevelopRefreshLineInfo> LineRefreshEvent => lineRefreshEvent_ ??= new();

    public void Init(ZSysDevelopTreeActiveType activeType)
    {
        // Without a name the tree stays as it was, and a file that yields null gives an empty
        // tree.
        if (Name.Length > 0)
            treeInfo_ = ZDensepack.Deserialize<ZSysDevTreeInfo>($"{ReadPath}{Name}.bytes") ?? new();
        activeType_ = activeType;
    }

    public void InitByLua(ZSysDevelopTreeActiveType activeType) => Init(activeType);

    public void UnInit() => lineRefreshEvent_?.RemoveAllListeners();

    /// <param name="activeNodes">each once</param>
    public void SetActiveNodes(int[] activeNodes)
    {
        HashSet<int> active = [.. activeNodes];
        // Checked before any picture changes, so a refused list leaves the tree as it looked.
        if (active.Count != activeNodes.Length)
            throw new ArgumentException("A node is listed twice.", nameof(activeNodes));
        foreach (var line in treeInfo_.Lines ?? [])
        {
            var isLit = IsActive(line.StartUuid, isStart: true) && (activeType_ == ZSysDevelopTreeActiveType.Start || IsActive(line.EndUuid, isStart: false));
            Light($"{line.StartUuid}_{line.EndUuid}", isLit);
            if (line.StartUuid < 0)
                Light($"{line.StartUuid}", isLit);
            if (line.EndUuid < 0)
                Light($"{line.EndUuid}", isLit);
        }

        // A junction counts as active when at least one neighbour on the asked side is, and with
        // no neighbours it never does.
        bool IsActive(int id, bool isStart) => id > 0 ? active.Contains(id) : LinksOf(id, isStart).Any(active.Contains);
    }

    /// <summary>Tells of each line.</summary>
    public void RefreshAllLine()
    {
        foreach (var line in treeInfo_.Lines ?? [])
            LineRefreshEvent.Invoke(new()
            {
                Line = TreeUIbinder?.GetBinderInfoComponent($"line_{line.StartUuid}_{line.EndUuid}") as ZUIBinder,
                Parents = [.. LinksOf(line.StartUuid, true)], Children = [.. LinksOf(line.EndUuid, false)],
            });
    }

    /// <summary>
    /// Looks one step far and gives an empty list for an unknown node. A known node's own list is
    /// returned, which is why RefreshAllLine copies it for its listeners.
    /// </summary>
    List<int> LinksOf(int id, bool isStart) => treeInfo_.Nodes?.GetValueOrDefault(id) is { } node ? (isStart ? node.Parents : node.Children) ?? [] : [];

    void Light(string part, bool isLit)
    {
        // Parts that the view does not have are passed over.
        if (TreeUIbinder?.GetBinderInfoComponent(part) is ZUIBinder binder && binder.GetBinderInfoComponent(Picture) is { } picture)
            binder.SetVisible(picture, isLit, false);
    }
}
