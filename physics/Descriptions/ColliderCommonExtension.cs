/*
 * Stores the part that all collider descriptions share and reads it back, and opens a loaded asset
 * for such reading. Write and ReadColliderCommon have to name the same fields in the same order
 * and width, since nothing in the data marks where a field begins.
 */
using Orvex.Extension;
using VeltEngine;

namespace ZPhysx;

/// <summary>Descriptions as their files hold them.</summary>
public static class ColliderCommonExtension
{
    public static void Write(this BinaryWriter writer, in ColliderCommon common)
    {
        writer.Write(common.Pose.LocalPosition);
        writer.Write(common.Pose.LocalRotation);
        writer.Write(common.QueryGroup);
        writer.Write(common.SimulationGroup);
        writer.Write(common.IsTrigger);
    }

    /// <summary>
    /// The initializers run from top to bottom, so their order is the order in the file. The groups
    /// take two bytes each and the trigger flag one.
    /// </summary>
    public static ColliderCommon ReadColliderCommon(this BinaryReader reader) => new()
    {
        Pose = new(reader.ReadVector3(), reader.ReadQuaternion()),
        QueryGroup = reader.ReadUInt16(),
        SimulationGroup = reader.ReadUInt16(),
        IsTrigger = reader.ReadBoolean(),
    };

    /// <summary>
    /// The stream is read-only and wraps the array it is given without copying it.
    /// </summary>
    public static BinaryReader CreateBinaryReader(this LoadedText asset) => new(new MemoryStream(asset.Bytes, false));
}
