using VeltEngine;

namespace ZPhysx;

/// <summary>The numbers of descriptions as their files hold them.</summary>
public static class StreamExtension
{
    public static void Write(this BinaryWriter writer, Vector3 v)
    {
        writer.Write(v.X);
        writer.Write(v.Y);
        writer.Write(v.Z);
    }

    public static void Write(this BinaryWriter writer, Quaternion q)
    {
        writer.Write(q.X);
        writer.Write(q.Y);
        writer.Write(q.Z);
        writer.Write(q.W);
    }

    public static void Write(this BinaryWriter writer, in ColliderCommon common)
    {
        writer.Write(common.Pose.LocalPosition);
        writer.Write(common.Pose.LocalRotation);
        writer.Write(common.QueryGroup);
        writer.Write(common.SimulationGroup);
        writer.Write(common.IsTrigger);
    }

    public static Vector3 ReadVector3(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    public static Quaternion ReadQuaternion(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public static ColliderCommon ReadColliderCommon(this BinaryReader reader) => new()
    {
        Pose = new(reader.ReadVector3(), reader.ReadQuaternion()),
        QueryGroup = reader.ReadUInt16(),
        SimulationGroup = reader.ReadUInt16(),
        IsTrigger = reader.ReadBoolean(),
    };

    public static BinaryReader CreateBinaryReader(this LoadedText asset) => new(new MemoryStream(asset.Bytes, false));
}
