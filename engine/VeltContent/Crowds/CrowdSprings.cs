/*
 * Turns the spring components of a template into the plain tuples that CrowdMaker.Springs takes.
 * Each chain is walked from its root bone downwards, and its values are worked out bone by bone
 * from how far along the chain the bone lies. Colliders are listed once for the whole template,
 * and chains name them by index, so both sides go through Shapes to get the same order.
 */
using System.Text.Json;
using VeltContent.Graphs;
using VeltContent.Templates;
using VeltEngine;
using VeltEngine.Entities;

namespace VeltContent.Crowds;

/// <summary>Reads what swings on a template, and the shapes that it keeps off.</summary>
static class CrowdSprings
{
    const string Ball = "DynamicBoneCollider", Plane = "DynamicBonePlaneCollider";

    /// <summary>
    /// The order is that of the numbers written for each bone, and it matches the defaults below.
    /// </summary>
    static readonly string[] values = ["m_Damping", "m_Elasticity", "m_Stiffness", "m_Inert", "m_Radius"];
    static readonly float[] usual = [0.1f, 0.1f, 0.1f, 0, 0];
    /// <summary>
    /// The place in this list is the number that is written, so "Y" gives 2.
    /// </summary>
    static readonly string[] axes = ["None", "X", "Y", "Z"];

    /// <summary>
    /// A job without a root has nothing to swing and is left out.
    /// </summary>
    public static (string?, float, float, Vector3, int, (string?, int, LocalTransform, float[])[], int[])[] ChainsOf(TemplateNode root, SourceView build) =>
        [.. Parts(root, "DynamicBoneJob").Where(part => part.Job.Fields.ContainsKey("m_Root")).Select(part => ChainOf(root, part.Job, build))];

    public static (string, Vector3, Vector3, float, bool, bool)[] CollidersOf(TemplateNode root) => [.. Shapes(root).Select(part => ColliderOf(part.Node, part.Job, part.Job.Type.Name == Plane))];

    /// <summary>
    /// All balls come before all planes, wherever they are in the tree. The indexes in PlaceIn rest
    /// on this.
    /// </summary>
    static IEnumerable<(TemplateNode Node, TemplateComponent Job)> Shapes(TemplateNode root) => [.. Parts(root, Ball), .. Parts(root, Plane)];

    static IEnumerable<(TemplateNode Node, TemplateComponent Job)> Parts(TemplateNode root, string type) =>
        from node in root.All from job in node.Components where job.Type.Name == type select (node, job);

    static (string?, float, float, Vector3, int, (string?, int, LocalTransform, float[])[], int[]) ChainOf(TemplateNode root, TemplateComponent job, SourceView build)
    {
        // Only the last part of the path is compared, and the first node of that name is taken;
        // without one this throws.
        var first = root.All.First(node => node.Name == NameIn(job.Fields["m_Root"].Value));
        // Excluded by name, and everything below them goes too, as Add does not enter them.
        var left = job.Fields.TryGetValue("m_Exclusions", out var exclusions) ? exclusions.Value.EnumerateArray().Select(NameIn).ToHashSet() : [];
        var bones = new List<(string? Name, int Parent, LocalTransform Place)>();
        Add(first, -1);
        // How far along the chain each is, since values may change from root to tip.
        var lengths = new float[bones.Count];
        // Parents are added before their children, so their lengths are ready. Offsets of 2 and
        // then 3 give lengths 0, 2 and 5, thus shares 0, 0.4 and 1.
        for (var i = 1; i < lengths.Length; i++)
            lengths[i] = lengths[bones[i].Parent] + bones[i].Place.Position.Length;
        var total = lengths.Max();
        var kind = job.Fields.TryGetValue("m_Template", out var template) ? build.Data(template.Value.GetString()!) : default;
        // The bone that the chain hangs on is null if the chain starts at the template's root or
        // directly below it. Rate, weight and force come from the job even if it has a shared
        // template.
        return (first.Parent is { Parent: not null } on ? on.Name : null, Number(job, "m_UpdateRate", 60), Number(job, "m_Weight", 1), Vector(job, "m_Force"),
            job.Fields.TryGetValue("m_FreezeAxis", out var axis) ? Array.IndexOf(axes, axis.Value.GetString()) : 0,
            [.. bones.Select((bone, i) => (bone.Name, bone.Parent, bone.Place, ValuesAt(total > 0 ? lengths[i] / total : 0)))],
            job.Fields.TryGetValue("m_Colliders", out var named) ? [.. named.Value.EnumerateArray().Select(shape => PlaceIn(Shapes(root), shape.GetString()!, (TemplateScope)named.Scope))] : []);

        void Add(TemplateNode node, int parent)
        {
            var (index, place) = (bones.Count, CrowdRigSource.PlaceOf(node));
            bones.Add((node.Name, parent, place));
            foreach (var child in node.Children.Where(child => !left.Contains(child.Name)))
                Add(child, index);
            // A bone with no child in the chain can get a nameless one at its end, so that it has
            // something to swing. A length goes before an offset: it carries on the bone's own
            // offset, turned into its frame. At (0,2,0) without a turn, 0.5 gives (0,1,0).
            var (length, offset) = (Number(job, "m_EndLength", 0), Vector(job, "m_EndOffset"));
            if (bones.Count == index + 1 && (length > 0 || offset != Vector3.Zero))
                bones.Add((null, index, LocalTransform.Identity with { Position = length > 0 ? Quaternion.Inverse(place.Rotation) * place.Position * length : offset }));
        }

        // The curve scales the value before it is limited: the usual 0.1 with a curve at 0.5 gives
        // 0.05. A radius is a size, so it has no upper limit.
        float[] ValuesAt(float share) => [.. values.Select((name, i) =>
        {
            var value = Stored(name)?.GetSingle() ?? usual[i];
            if (Stored(name + "Distrib") is { } curve)
                value *= ((KeyframeCurve)ValueParser.Parse(typeof(KeyframeCurve), curve)).Evaluate(share);
            return name == "m_Radius" ? Math.Max(value, 0) : Math.Clamp(value, 0, 1);
        })];

        // With a shared template, the job's own values are not looked at, even if the template
        // lacks one; the usual value applies then.
        JsonElement? Stored(string name) => kind.ValueKind == JsonValueKind.Object ? kind.TryGetProperty(name, out var shared) ? shared : null
            : job.Fields.TryGetValue(name, out var own) ? own.Value : null;
    }

    /// <summary>Of "#object", which has one shape, or of "#object.DynamicBoneCollider 2".</summary>
    static int PlaceIn(IEnumerable<(TemplateNode Node, TemplateComponent Job)> shapes, string reference, TemplateScope scope)
    {
        // Without a dot, the object's first collider of either type is meant. The result is -1 if
        // the shape is not in the list.
        var dot = reference.LastIndexOf('.');
        var shape = dot > 0 ? scope.FindNode(reference[1..dot]).Find(reference[(dot + 1)..]) : scope.FindNode(reference[1..]).Components.Find(part => part.Type.Name is Ball or Plane);
        return shapes.Select(part => part.Job).ToList().IndexOf(shape!);
    }

    static (string, Vector3, Vector3, float, bool, bool) ColliderOf(TemplateNode node, TemplateComponent job, bool isPlane)
    {
        var axis = (job.Fields.TryGetValue("m_Direction", out var direction) ? direction.Value.GetString() : "Y") switch { "X" => Vector3.Right, "Y" => Vector3.Up, _ => Vector3.Forward };
        var (center, radius) = (Vector(job, "m_Center"), Number(job, "m_Radius", 0.5f));
        // Height includes the round ends: height 2 and radius 0.5 leave 0.5 to each side of the
        // center. If the height is no more than twice the radius, both ends meet and the shape is
        // a ball.
        var half = axis * Math.Max(Number(job, "m_Height", 0) / 2 - radius, 0);
        var isInside = job.Fields.TryGetValue("m_Bound", out var bound) && bound.Value.GetString() == "Inside";
        // The root is the body itself, which has no name.
        var bone = job.Fields.TryGetValue("m_Node", out var on) ? NameIn(on.Value) : node.Parent == null ? "" : node.Name;
        // For a plane the second vector is a direction, not a point as for the other shapes.
        return isPlane ? (bone, center, axis, 0, true, isInside) : (bone, center - half, center + half, radius, false, isInside);
    }

    /// <summary>Of "#parent/name".</summary>
    static string NameIn(JsonElement reference) => reference.GetString()!.TrimStart('#').Split('/')[^1];

    static float Number(TemplateComponent job, string field, float usual) => job.Fields.TryGetValue(field, out var value) ? value.Value.GetSingle() : usual;

    static Vector3 Vector(TemplateComponent job, string field) => job.Fields.TryGetValue(field, out var value) ? (Vector3)ValueParser.Parse(typeof(Vector3), value.Value) : default;
}
