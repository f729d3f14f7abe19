/*
 * Finds the renderers that a group of objects consists of, and measures the box around them and
 * their triangles. GetRendererFromObj gathers the list that GetObjsBounds and CalTotalFaceCount
 * work on; GetObjBounds chains gathering and boxing for one object. CalBounds goes another way: it
 * walks down the tree and takes its box from the first group or mesh on each branch. Boxes grow
 * through Union and Join, where null means that nothing was found yet.
 */
using VeltEngine;

namespace Halvor.HLOD;

// What a group is made of.
public sealed partial class HLodHelper
{
    /// <summary>Of objects with levels of detail only those of one; -1 or one too many for the last.</summary>
    public static void GetRendererFromObj(Scenode obj, int lodLevel, List<Renderer> allRenderers)
    {
        List<LodGroup> groups = [];
        List<Renderer> renderers = [];
        // Holds what the levels that are not kept show. Renderers outside of any group never get
        // in here, so they are always taken.
        HashSet<Renderer?> others = [];
        obj.GetComponentsInChildren(false, groups);
        foreach (var levels in groups.Select(group => group.Levels))
        {
            var kept = lodLevel >= 0 && lodLevel < levels.Length ? lodLevel : levels.Length - 1;
            others.UnionWith(levels.Where((_, i) => i != kept).SelectMany(level => level.Renderers));
        }
        obj.GetComponentsInChildren(false, renderers);
        // Appends without clearing, so that one list can gather several objects in turn.
        allRenderers.AddRange(renderers.Where(renderer => !others.Contains(renderer)));
    }

    public static bool GetObjsBounds(IReadOnlyCollection<Renderer?>? renderers, out Bounds bounds)
    {
        bounds = Union(renderers ?? []) ?? default;
        return renderers is { Count: > 0 };
    }

    public static bool GetObjBounds(Scenode obj, out Bounds bounds)
    {
        List<Renderer> renderers = [];
        GetRendererFromObj(obj, -1, renderers);
        return GetObjsBounds(renderers, out bounds);
    }

    /// <summary>Of the finest level that has something to show.</summary>
    public static bool CalBoundsFromLodGroup(LodGroup? group, out Bounds bounds)
    {
        // Evaluated lazily: levels after the first one with a box are not measured. A null group
        // gives null and so false.
        var found = group?.Levels.Select(level => Union(level.Renderers)).FirstOrDefault(box => box != null);
        bounds = found ?? default;
        return found != null;
    }

    /// <summary>What lies below something that is shown does not count.</summary>
    public static bool CalBounds(Scenode obj, out Bounds bounds)
    {
        Bounds? all = null;
        // The order of visits does not matter, as joined boxes come out the same either way.
        var open = new Stack<Scenode>([obj]);
        while (open.TryPop(out var node))
        {
            if (node.GetComponent<LodGroup>() is { } group)
            {
                // A group without a box must not join its default one, which would stretch the
                // result to the origin.
                if (CalBoundsFromLodGroup(group, out var box))
                    all = Join(all, box);
            }
            else if (node.GetComponent<MeshRenderer>() is { } renderer)
                all = Join(all, renderer.Bounds);
            else
                for (var i = 0; i < node.Transform.ChildCount; i++)
                    open.Push(node.Transform.GetChild(i).Scenode);
        }
        bounds = all ?? default;
        return all != null;
    }

    /// <summary>Triangles. Those inside something are never counted.</summary>
    public static int CalTotalFaceCount(IEnumerable<Renderer> renderers, RMHLODType hlodType) => hlodType == RMHLODType.Inner ? 0
        : renderers.Select(renderer => renderer.GetComponent<MeshFilter>()?.SharedMesh).OfType<Mesh>()
            .Sum(mesh => Enumerable.Range(0, mesh.SubMeshCount).Sum(part => (int)mesh.IndexCount(part) / 3));

    static Bounds? Union(IEnumerable<Renderer?> renderers)
    {
        Bounds? all = null;
        foreach (var renderer in renderers)
            if (renderer)
                all = Join(all, renderer!.Bounds);
        return all;
    }

    static Bounds Join(Bounds? all, Bounds next)
    {
        if (all is not { } box)
            return next;
        box.Encapsulate(next);
        return box;
    }
}
