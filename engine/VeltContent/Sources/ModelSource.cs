/*
 * Offers the meshes, colliders, clips and bones of one model. The model is loaded when first
 * needed; the list of its parts is separate, so that Assets and Clips can be answered from a kept
 * list without loading it. ListParts and Build take their addresses from the same two methods,
 * AddressOf and ColliderAddressOf, and have to go on doing so, or what is announced would differ
 * from what is built. Convert is the one way from a glTF mesh to engine data, for drawing, bumping
 * and bounds alike.
 */
using MemoryPack;
using SharpGLTF.Schema2;
using VeltContent.Bundles;
using VeltContent.Lands;
using VeltContent.Store;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>
/// A glTF file. One mesh or clip has the file's address, several have their names below it. glTF is right-handed and counts texture rows
/// from the top: x is mirrored, triangles are turned round, v is flipped. The mesh "..._collider" is what one bumps into: it is never
/// drawn, and its address is the file's below "bin/collidermesh", with ".pmesh". So is "..._footing", where only feet stand; its
/// address ends in "_footing.pmesh".
/// </summary>
sealed class ModelSource : ContentSource
{
    public const string FootingSuffix = "_footing";

    const string ColliderSuffix = "_collider";

    /// <summary>
    /// Loads once, on first use. A failure is remembered too: later uses throw the same exception
    /// again.
    /// </summary>
    readonly Lazy<ModelRoot> read;
    /// <summary>
    /// The constructor with a last build replaces this before anything has asked for it, so the
    /// first list is never made there. Its key holds address and hash, since the list depends on
    /// both.
    /// </summary>
    readonly Lazy<ModelParts> parts;

    public ModelSource(string file, string address) : base(file, address) => (read, parts) = (new(Load), new(ListParts));

    /// <param name="last">Knows what is in the file, unless it is new.</param>
    public ModelSource(string file, string address, LastBuild last, ContentStore store) : this(file, address) =>
        parts = new(() => ModelParts.Read(last.Keep($"parts {address} {store.HashOf(file)}", () => ListParts().Write())));

    ModelRoot Model => read.Value;

    /// <summary>
    /// Errors of reading from disk pass through unchanged; all others become content errors that
    /// name the file.
    /// </summary>
    ModelRoot Load()
    {
        try
        {
            return ModelRoot.Load(File);
        }
        catch (Exception e) when (e is not IOException)
        {
            throw Error($"the model cannot be read: {e.Message}");
        }
    }

    ModelParts ListParts() => new(
        [.. Model.LogicalMeshes.Select(mesh => ColliderAddressOf(mesh) is { } collider ? (collider, AssetKind.Text) : (AddressOf(mesh, Model.LogicalMeshes.Count), AssetKind.Mesh))],
        [.. Model.LogicalAnimations.Select(clip => (AddressOf(clip, Model.LogicalAnimations.Count), clip.Duration, ModelClip.IsLooping(clip)))]);

    public override IEnumerable<(string, AssetKind)> Assets => parts.Value.Meshes.Concat(parts.Value.Clips.Select(clip => (clip.Address, AssetKind.AnimationClip)));

    public override IEnumerable<(string, float, bool)> Clips => parts.Value.Clips;

    public override IEnumerable<(string, ClipData)> ReadClips(SourceView build) => Model.LogicalAnimations.Select(clip => (AddressOf(clip, Model.LogicalAnimations.Count), ModelClip.Read(clip, File)));

    /// <summary>
    /// The position is mirrored as ModelClip mirrors its keys, so the two can stand in for each
    /// other; a scale is the same on both sides. A path that no node has gives null.
    /// </summary>
    public override Vector3? RestOf(ClipTrack track) => Model.LogicalNodes.FirstOrDefault(node => ModelClip.PathOf(node) == track.Path)?.LocalTransform.GetDecomposed() is not { } rest ? null
        : track.Kind == TrackKind.Position ? Mirror(rest.Translation) : new Vector3(rest.Scale.X, rest.Scale.Y, rest.Scale.Z);

    /// <summary>
    /// The clips contain the step marks, so the file of marks counts as well where there is one.
    /// </summary>
    public override string OriginIn(SourceView build) => StepMarks.FileOf(File) is var steps && System.IO.File.Exists(steps)
        ? $"{build.Store.HashOf(File)} {build.Store.HashOf(steps)}" : build.Store.HashOf(File);

    /// <summary>
    /// Colliders become text assets with bytes of their own format; the other meshes are sorted by
    /// MeshCells before they are serialized. Nothing is converted until the result is enumerated.
    /// </summary>
    public override IEnumerable<BuiltAsset> Build(SourceView build) =>
        Model.LogicalMeshes.Select(mesh => ColliderAddressOf(mesh) is { } collider
                ? new BuiltAsset(collider, AssetKind.Text, MakeCollider(mesh))
                : new BuiltAsset(AddressOf(mesh, Model.LogicalMeshes.Count), AssetKind.Mesh, MemoryPackSerializer.Serialize(MeshCells.Sort(Convert(mesh)))))
            .Concat(ReadClips(build).Select(clip => new BuiltAsset(clip.Item1, AssetKind.AnimationClip, MemoryPackSerializer.Serialize(clip.Item2))));

    /// <summary>The address of a mesh, and the materials of its parts.</summary>
    public (string Address, IReadOnlyList<string> Materials) Find(string name)
    {
        var mesh = Need(name);
        // One material for each primitive, in the order of the index lists that Convert makes, so
        // the same number finds both.
        return (AddressOf(mesh, Model.LogicalMeshes.Count), [.. mesh.Primitives.Select(part => part.Material?.Name ?? throw Error($"a part of {name} has no material"))]);
    }

    public Bounds BoundsOf(string name)
    {
        var data = Convert(Need(name));
        return new(data.Center, data.Size);
    }

    /// <summary>What a file shows that has one mesh.</summary>
    public MeshData Only => Model.LogicalMeshes.Count == 1 ? Convert(Model.LogicalMeshes[0]) : throw Error("it has more than one mesh");

    /// <summary>What one bumps into.</summary>
    public MeshData Collider => NeedEnd(ColliderSuffix);

    /// <summary>What feet stand on.</summary>
    public MeshData Footing => NeedEnd(FootingSuffix);

    MeshData NeedEnd(string suffix) => Convert(Model.LogicalMeshes.FirstOrDefault(mesh => EndsIn(mesh, suffix)) ?? throw Error($"it has no mesh ..{suffix}"));

    SharpGLTF.Schema2.Mesh Need(string name) => Model.LogicalMeshes.FirstOrDefault(mesh => mesh.Name == name) ?? throw Error($"it has no mesh {name}");

    /// <summary>
    /// The mesh's own name is not part of the address, so a file has room for one mesh of each
    /// ending.
    /// </summary>
    string? ColliderAddressOf(SharpGLTF.Schema2.Mesh mesh) =>
        EndsIn(mesh, ColliderSuffix) ? $"bin/collidermesh/{Address}.pmesh" : EndsIn(mesh, FootingSuffix) ? $"bin/collidermesh/{Address}{FootingSuffix}.pmesh" : null;

    static bool EndsIn(SharpGLTF.Schema2.Mesh mesh, string suffix) => mesh.Name?.EndsWith(suffix, StringComparison.Ordinal) == true;

    /// <summary>
    /// The index lists of all parts are strung together; this works because Convert already counts
    /// them from the start of the joined positions.
    /// </summary>
    byte[] MakeCollider(SharpGLTF.Schema2.Mesh mesh)
    {
        var data = Convert(mesh);
        try
        {
            return ColliderMesh.Write(data.Positions, [.. data.Indices.SelectMany(part => part)]);
        }
        catch (FormatException e)
        {
            throw Error($"{mesh.Name}: {e.Message}");
        }
    }

    /// <summary>
    /// The count takes in colliders: a file "crate" with "Box" and "Box_collider" has two meshes,
    /// so the first is "crate/Box". Nameless parts go by their number.
    /// </summary>
    string AddressOf(LogicalChildOfRoot part, int count) => count == 1 ? Address : $"{Address}/{part.Name ?? part.LogicalIndex.ToString()}";

    /// <summary>
    /// Joins all primitives into one set of vertices, with an index list for each primitive.
    /// </summary>
    MeshData Convert(SharpGLTF.Schema2.Mesh mesh)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var tangents = new List<Vector4>();
        var colors = new List<Color>();
        var uvs = new List<Vector2>[] { [], [] };
        var weights = new List<BoneWeight>();
        var indices = new List<int[]>();
        foreach (var part in mesh.Primitives)
        {
            // Vertices of the parts before this one. If there are 24, the triangle 0, 1, 2 of this
            // part becomes 24, 26, 25.
            var first = positions.Count;
            var places = part.GetVertexAccessor("POSITION")?.AsVector3Array() ?? throw Error($"mesh {mesh.Name} has no positions");
            positions.AddRange(places.Select(Mirror));
            Add(normals, part.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirror));
            // W keeps its sign: mirroring x and flipping v each turn the bitangent's sense round,
            // and together they cancel out.
            Add(tangents, part.GetVertexAccessor("TANGENT")?.AsVector4Array().Select(t => new Vector4(-t.X, t.Y, t.Z, t.W)));
            Add(colors, part.GetVertexAccessor("COLOR_0")?.AsColorArray().Select(c => new Color(c.X, c.Y, c.Z, c.W)));
            for (var channel = 0; channel < uvs.Length; channel++)
                Add(uvs[channel], part.GetVertexAccessor($"TEXCOORD_{channel}")?.AsVector2Array().Select(uv => new Vector2(uv.X, 1 - uv.Y)));
            if (part.GetVertexAccessor("JOINTS_0") is { } joints && part.GetVertexAccessor("WEIGHTS_0") is { } strengths)
                Add(weights, joints.AsVector4Array().Zip(strengths.AsVector4Array(), Weigh));
            // Mirroring turns triangles inside out; swapping the last two corners turns them back.
            indices.Add([.. part.GetTriangleIndices().SelectMany(t => new[] { first + t.A, first + t.C, first + t.B })]);

            void Add<T>(List<T> stream, IEnumerable<T>? values)
            {
                // Parts without an attribute that others have get zeros.
                if (values == null && stream.Count == 0)
                    return;
                // Fills up for earlier parts: if a first part of 24 vertices has no colours and
                // the second has, 24 zeros go in before them. Where earlier parts had theirs, the
                // difference is 0 and nothing is added.
                stream.AddRange(new T[first - stream.Count]);
                stream.AddRange(values ?? new T[places.Count]);
            }
        }
        // Needs at least one vertex, as Aggregate throws on an empty list.
        Vector3 min = positions.Aggregate(Vector3.Min), max = positions.Aggregate(Vector3.Max);
        return new()
        {
            Positions = [.. positions], Normals = [.. normals], Tangents = [.. tangents], Colors = [.. colors],
            Uvs = [.. uvs.Select(channel => channel.ToArray())], BoneWeights = [.. weights], BindPoses = BindPoses(mesh),
            Indices = [.. indices], Center = (min + max) * 0.5f, Size = max - min,
            // Meshes that follow bones are joined to bodies while the client runs.
            Readable = weights.Count > 0,
        };
    }

    /// <summary>The objects of the file without those that only show meshes, parents first.</summary>
    public IEnumerable<ModelBone> Bones => Model.LogicalNodes.Where(node => node.VisualParent == null).SelectMany(Below);

    /// <summary>Names of the bones that a mesh follows, in the order of its bind poses.</summary>
    public string[]? BonesOf(string address) =>
        Model.LogicalMeshes.FirstOrDefault(mesh => AddressOf(mesh, Model.LogicalMeshes.Count) == address) is { } mesh && SkinOf(mesh) is { } skin
            ? [.. Enumerable.Range(0, skin.JointsCount).Select(joint => skin.GetJoint(joint).Joint.Name)] : null;

    /// <summary>
    /// A node with a mesh ends the walk, so what hangs below it is left out too. Prepending the
    /// node to its children's results puts parents first.
    /// </summary>
    static IEnumerable<ModelBone> Below(Node node)
    {
        if (node.Mesh != null)
            return [];
        var place = node.LocalTransform.GetDecomposed();
        var (turn, size) = (place.Rotation, place.Scale);
        return node.VisualChildren.SelectMany(Below).Prepend(new(node.Name, node.VisualParent?.Name, Mirror(place.Translation), new(turn.X, -turn.Y, -turn.Z, turn.W), new(size.X, size.Y, size.Z)));
    }

    /// <summary>
    /// In glTF the skin belongs to the node that shows a mesh, not to the mesh; the first such node
    /// with a skin decides.
    /// </summary>
    static Skin? SkinOf(SharpGLTF.Schema2.Mesh mesh) => mesh.VisualParents.Select(node => node.Skin).FirstOrDefault(skin => skin != null);

    /// <summary>
    /// In the order of the skin's joints, like BonesOf; the bone numbers in the weights count by
    /// the same order.
    /// </summary>
    static Matrix4x4[] BindPoses(SharpGLTF.Schema2.Mesh mesh) =>
        SkinOf(mesh) is { } skin ? [.. Enumerable.Range(0, skin.JointsCount).Select(joint => Mirror(skin.GetJoint(joint).InverseBindMatrix))] : [];

    static BoneWeight Weigh(System.Numerics.Vector4 joints, System.Numerics.Vector4 weights) => new()
    {
        Bone0 = (int)joints.X, Bone1 = (int)joints.Y, Bone2 = (int)joints.Z, Bone3 = (int)joints.W,
        Weight0 = weights.X, Weight1 = weights.Y, Weight2 = weights.Z, Weight3 = weights.W,
    };

    static Vector3 Mirror(System.Numerics.Vector3 v) => new(-v.X, v.Y, v.Z);

    // Row vectors there, column vectors here: the same sixteen numbers in the same order. Mirrored on both sides.
    static Matrix4x4 Mirror(System.Numerics.Matrix4x4 m) => new()
    {
        M00 = m.M11, M10 = -m.M12, M20 = -m.M13, M30 = m.M14,
        M01 = -m.M21, M11 = m.M22, M21 = m.M23, M31 = m.M24,
        M02 = -m.M31, M12 = m.M32, M22 = m.M33, M32 = m.M34,
        M03 = -m.M41, M13 = m.M42, M23 = m.M43, M33 = m.M44,
    };
}
