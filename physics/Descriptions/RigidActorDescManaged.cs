/*
 * Holds an actor and its colliders in ordinary lists, so that they can be edited, saved, loaded
 * and at last turned into a RigidActorDesc. WriteToStream and ReadFromStream mirror each other:
 * base data first, then boxes, spheres, capsules, triangle meshes and convex meshes. A change to a
 * field or to the order on one side has to be made on the other too, and makes existing files
 * unreadable, as the data carries no version or field names. ConvertToUnmanaged copies everything
 * into the library's description and leaves this object as it is.
 */
using Orvex.Extension;

namespace ZPhysx;

/// <summary>An actor with its colliders. In a file each kind of collider begins with the number of them.</summary>
public sealed class RigidActorDescManaged
{
    public bool IsStatic, IsKinematic;
    public Vector3 Position;
    /// <summary>
    /// The default of a Quaternion is all zeros, which is no rotation, so a new description starts
    /// from identity.
    /// </summary>
    public Quaternion Rotation = Quaternion.Identity;
    public readonly List<BoxDesc> Boxes = [];
    public readonly List<SphereDesc> Spheres = [];
    public readonly List<CapsuleDesc> Capsules = [];
    public readonly List<TriangleMeshDesc> TriangleMeshes = [];
    public readonly List<ConvexMeshDesc> ConvexMeshes = [];

    public RigidActorDescManaged() { }

    public RigidActorDescManaged(bool isStatic, bool isKinematic, Vector3 position, Quaternion rotation) =>
        (IsStatic, IsKinematic, Position, Rotation) = (isStatic, isKinematic, position, rotation);

    public void WriteToStream(BinaryWriter stream)
    {
        stream.Write(IsStatic);
        stream.Write(IsKinematic);
        stream.Write(Position);
        stream.Write(Rotation);
        // The kinds are told apart by their place alone, so an empty list still writes its count:
        // two boxes and nothing else give the counts 2, 0, 0, 0, 0.
        Write(stream, Boxes, static (w, d) =>
        {
            w.Write(d.CommonDesc);
            w.Write(d.HalfSize);
        });
        Write(stream, Spheres, static (w, d) =>
        {
            w.Write(d.CommonDesc);
            w.Write(d.Radius);
        });
        Write(stream, Capsules, static (w, d) =>
        {
            w.Write(d.CommonDesc);
            // Radius comes before height here; both are floats, so swapping them on one side would
            // go unnoticed until the shapes come out wrong.
            w.Write(d.Radius);
            w.Write(d.Height);
        });
        // Only the id of the mesh is stored, not its geometry.
        Write(stream, TriangleMeshes, static (w, d) => WriteMesh(w, d.CommonDesc, d.MeshId, d.Scale));
        Write(stream, ConvexMeshes, static (w, d) => WriteMesh(w, d.CommonDesc, d.MeshId, d.Scale));
    }

    /// <summary>Adds to the colliders that are there.</summary>
    public void ReadFromStream(BinaryReader stream)
    {
        (IsStatic, IsKinematic, Position, Rotation) = (stream.ReadBoolean(), stream.ReadBoolean(), stream.ReadVector3(), stream.ReadQuaternion());
        // The initializers read in the order they are written in, so CommonDesc has to stay in
        // front of the fields of the shape.
        Read(stream, Boxes, static r => new BoxDesc { CommonDesc = r.ReadColliderCommon(), HalfSize = r.ReadVector3() });
        Read(stream, Spheres, static r => new SphereDesc { CommonDesc = r.ReadColliderCommon(), Radius = r.ReadSingle() });
        Read(stream, Capsules, static r => new CapsuleDesc { CommonDesc = r.ReadColliderCommon(), Radius = r.ReadSingle(), Height = r.ReadSingle() });
        Read(stream, TriangleMeshes, static r => new TriangleMeshDesc { CommonDesc = r.ReadColliderCommon(), MeshId = r.ReadInt32(), Scale = r.ReadVector3() });
        Read(stream, ConvexMeshes, static r => new ConvexMeshDesc { CommonDesc = r.ReadColliderCommon(), MeshId = r.ReadInt32(), Scale = r.ReadVector3() });
    }

    /// <summary>The caller disposes it.</summary>
    public RigidActorDesc ConvertToUnmanaged()
    {
        // The new description owns its handle, and that ownership passes to the caller with the
        // return value.
        var actor = RigidActorDesc.Create(IsStatic, IsKinematic, Position, Rotation);
        foreach (var desc in Boxes)
            actor.AddBox(desc);
        foreach (var desc in Spheres)
            actor.AddSphere(desc);
        foreach (var desc in Capsules)
            actor.AddCapsule(desc);
        foreach (var desc in TriangleMeshes)
            actor.AddTriangleMesh(desc);
        foreach (var desc in ConvexMeshes)
            actor.AddConvexMesh(desc);
        return actor;
    }

    static void Write<T>(BinaryWriter stream, List<T> all, Action<BinaryWriter, T> write)
    {
        // The count goes first because Read has no other way to know where this kind ends.
        stream.Write(all.Count);
        foreach (var desc in all)
            write(stream, desc);
    }

    static void WriteMesh(BinaryWriter stream, in ColliderCommon common, int meshId, Vector3 scale)
    {
        stream.Write(common);
        stream.Write(meshId);
        stream.Write(scale);
    }

    static void Read<T>(BinaryReader stream, List<T> into, Func<BinaryReader, T> read)
    {
        // A count of 0 or less reads nothing. Data that ends too early makes the reader throw, and
        // the colliders read until then stay in the list.
        for (var left = stream.ReadInt32(); left > 0; left--)
            into.Add(read(stream));
    }
}
