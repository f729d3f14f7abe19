/*
 * Turns one body template into three text assets: its bones, the layers of its controller with
 * their masks, and what swings on it. All three are written by CrowdMaker, from a single reading
 * of the template. Bones go by their place in the node list, with parents given as indexes into
 * it, while masks name their bones. CrowdSprings supplies the chains and colliders and takes
 * PlaceOf from here.
 */
using System.Text.Json;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltContent.Templates;
using VeltEngine;
using VeltEngine.Entities;

namespace VeltContent.Crowds;

/// <summary>The bones of a template, and the layers that its body is moved in, for bodies of a crowd.</summary>
sealed class CrowdRigSource(TemplateSource template, string name) : ContentSource(template.File, "bin/ecs/rig/" + name)
{
    /// <summary>By the component that moves a body, the masks of its layers, and the first of these that goes over the others.</summary>
    static readonly (string Controller, string[] Layers, int FirstAdditive)[] kinds =
    [
        ("ZAnimController", ["baseMask_", "upperMask_", "additiveMask_"], 2),
        ("ZMountAnimController", ["baseMask_", "upperMask_", "additiveMask_"], 2),
        ("ZAnimHeadController",
        [
            "baseMask_", "eyebrowMask_", "eyeMask_", "faceMask_", "eyebrowMask_", "eyeMask_", "mouthMask_", "noseMask_",
            "faceMask_", "eyeMask_", "eyeMask_", "eyeMask_", "noseMask_", "eyeMask_", "eyebrowMask_", "eyeMask_",
        ], 8),
    ];

    /// <summary>
    /// Each of the three addresses ends in the same body name, so names must be unique among
    /// bodies; CrowdBodies sees to that.
    /// </summary>
    string ControllerAddress => "bin/ecs/ctrl/" + name;

    string SpringAddress => "bin/ecs/dynamicbone/" + name;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Text), (ControllerAddress, AssetKind.Text), (SpringAddress, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        if (!CrowdMaker.Exists)
            yield break;
        var root = template.Read(build);
        // If the root has a renderer or one of the two body controllers, no other node may have a
        // renderer, as it would be missing in the crowd without a word.
        TemplateNode[] nodes = [.. root.All];
        // Things that lie about alone are no part of a crowd, and may be made of several.
        if ((IsSeen(root) || (root.Find("ZAnimController") ?? root.Find("ZMountAnimController")) != null) && Array.Find(nodes, node => node != root && IsSeen(node)) is { } unseen)
            throw Error($"{unseen.Path} would not be seen: a body of a crowd shows only what its root does");
        // The root has no parent, so its index becomes -1.
        yield return new(Address, AssetKind.Text, CrowdMaker.Rig(name, [.. nodes.Select(node => (node.Name, Array.IndexOf(nodes, node.Parent), PlaceOf(node)))], HumanOf(root, build)));
        // The first kind that fits wins, so a body controller goes before that of a head. If none
        // fits, all three are default, which gives a controller with no layers and no masks.
        var (mover, layers, firstAdditive) = Array.Find(kinds, kind => root.Find(kind.Controller) != null);
        // Clips may ask for further ones.
        string[]?[] masks = mover == null ? [] : [.. layers.Select(layer => MaskOf(root.Find(mover)!, layer, build)), .. Others(root.Find(mover)!, build)];
        // There may be more masks than layers: the first ones belong to the layers in order, the
        // replaceable ones follow. A null mask keeps its place, so later indexes stay right.
        yield return new(ControllerAddress, AssetKind.Text, CrowdMaker.Controller(layers?.Length ?? 0, firstAdditive, masks));
        // Chains refer to colliders by index, so both lists must come from the same root.
        yield return new(SpringAddress, AssetKind.Text, CrowdMaker.Springs(name, CrowdSprings.ChainsOf(root, build), CrowdSprings.CollidersOf(root)));
    }

    /// <summary>
    /// IsSubclassOf leaves out Renderer itself and takes only what derives from it.
    /// </summary>
    static bool IsSeen(TemplateNode node) => node.Components.Exists(component => component.Type.IsSubclassOf(typeof(Renderer)));

    /// <summary>Creatures that look at others have a head, at least.</summary>
    static Dictionary<string, string>? HumanOf(TemplateNode root, SourceView build) => root.Find("Animator")?.Fields.TryGetValue("human_", out var map) == true
        ? build.Data(map.Value.GetString()!).GetProperty("Bones").EnumerateObject().ToDictionary(bone => bone.Name, bone => bone.Value.GetString()!)
        : root.Find("HeadIK")?.Fields.TryGetValue("Head", out var head) == true ? new() { ["Head"] = head.Value.GetString()!.TrimStart('#') } : null;

    /// <summary>
    /// These are numbered after the layers' masks, in the order of the field.
    /// </summary>
    static IEnumerable<string[]?> Others(TemplateComponent controller, SourceView build) =>
        controller.Fields.TryGetValue("replaceableMask_", out var masks) ? masks.Value.EnumerateArray().Select(mask => BonesOf(mask, build)) : [];

    static string[]? MaskOf(TemplateComponent controller, string field, SourceView build) => controller.Fields.TryGetValue(field, out var mask) ? BonesOf(mask.Value, build) : null;

    /// <summary>
    /// A mask is the address of a data asset with a list of bone names. Anything but a string, such
    /// as a JSON null, means no mask.
    /// </summary>
    static string[]? BonesOf(JsonElement mask, SourceView build) =>
        mask.ValueKind != JsonValueKind.String ? null : [.. build.Data(mask.GetString()!).GetProperty("Bones").EnumerateArray().Select(bone => bone.GetString()!)];

    /// <summary>
    /// A rotation of four numbers is a quaternion, one of three is Euler angles. Without the field
    /// it is three zeros, thus no turn.
    /// </summary>
    public static LocalTransform PlaceOf(TemplateNode node)
    {
        var turn = Read(node, "localRotation_", 0);
        return new()
        {
            Position = Vector(Read(node, "localPosition_", 0)), Scale = Vector(Read(node, "localScale_", 1)),
            Rotation = turn.Length == 4 ? new(turn[0], turn[1], turn[2], turn[3]) : Quaternion.Euler(Vector(turn)),
        };
    }

    /// <summary>
    /// Needs at least three numbers and throws on fewer.
    /// </summary>
    static Vector3 Vector(float[] numbers) => new(numbers[0], numbers[1], numbers[2]);

    /// <summary>
    /// The usual number stands for all three axes: 0 for position and rotation, 1 for scale.
    /// </summary>
    static float[] Read(TemplateNode node, string field, float usual) =>
        node.Place.TryGetValue(field, out var value) ? [.. value.Value.EnumerateArray().Select(number => number.GetSingle())] : [usual, usual, usual];
}
