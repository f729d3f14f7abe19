/*
 * Turns the tree of paths into a flat list and back. TreeToList writes each element before its
 * children. ListToTree needs that order, as it finds parents by depth alone, and first has
 * ValidateDepthValues refuse a list that it could not link.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

using Element = TreeElement<PathItem>;

/// <summary>The tree of all authored paths, stored as a list: the root first, and each folder before what is in it.</summary>
public sealed class PathWayTreeElementAsset : DataAsset
{
    public List<Element> PathWayDatas = [];

    public static void TreeToList(Element root, List<Element> result)
    {
        if (result == null)
            throw new NullReferenceException("The input 'List<PathWayTreeElement> result' list is null");
        result.Clear();
        var rest = new Stack<Element>([root]);
        while (rest.TryPop(out var element))
        {
            result.Add(element);
            // Children are pushed last to first, so that the first is popped, and listed, first.
            for (var i = (element.Children?.Count ?? 0) - 1; i >= 0; i--)
                rest.Push(element.Children![i]);
        }
    }

    /// <returns>the root, with all others below it</returns>
    public static Element ListToTree(List<Element> list)
    {
        ValidateDepthValues(list);
        var above = new Stack<Element>();
        foreach (var element in list)
        {
            // Old links go first. Parents come earlier in the list, so this undoes nothing that
            // was linked in this pass.
            element.Unlink();
            element.Children = ZList<Element>.Rent();
            // What stays on the stack is the chain above the element. With depths -1, 0, 1, 1, the
            // second 1 pops the first and finds the 0 as its parent.
            while (above.TryPeek(out var last) && last.Depth >= element.Depth)
                above.Pop();
            if (above.TryPeek(out var parent))
            {
                element.Parent = parent;
                parent.Children!.Add(element);
            }
            above.Push(element);
        }
        return list[0];
    }

    public static void ValidateDepthValues(List<Element> list)
    {
        if (list.Count == 0)
            throw new ArgumentException("list should have items, count is 0, check before calling ValidateDepthValues", nameof(list));
        if (list[0].Depth != Element.RootDepth)
            throw new ArgumentException($"list item at index 0 should have a depth of -1 (since this should be the hidden root of the tree). Depth is: {list[0].Depth}", nameof(list));
        // Depths -1, 0, 2 fail here: the 2 would have no parent at depth 1.
        for (var i = 0; i < list.Count - 1; i++)
            if (list[i + 1].Depth - list[i].Depth > 1)
                throw new ArgumentException(
                    $"Invalid depth info in input list. Depth cannot increase more than 1 per row. Index {i} has depth {list[i].Depth} while index {i + 1} has depth {list[i + 1].Depth}");
        // A second element at -1 would pop the root in ListToTree and be lost with all below it.
        for (var i = 1; i < list.Count; i++)
            if (list[i].Depth < 0)
                throw new ArgumentException($"Invalid depth value for item at index {i}. Only the first item (the root) should have depth below 0.");
    }
}
