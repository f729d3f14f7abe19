/*
 * Checks the layout that the BinaryWriter extensions give to engine values, and that the readers
 * restore them.
 */
using System.Runtime.InteropServices;
using Orvex.Extension;
using VeltEngine;

namespace Core.Tests;

public class StreamExtensionTests
{
    [Fact]
    public void Values_lie_in_files_as_plain_numbers()
    {
        var file = new MemoryStream();
        // A translation of 10, 20, 30 shows where the matrix columns lie: it fills the last one.
        var (box, place, turn) = (new Bounds(new(1, 2, 3), Vector3.One), Matrix4x4.Trs(new(10, 20, 30), Quaternion.Identity, Vector3.One), new Quaternion(0, 0.6f, 0, 0.8f));
        var writer = new BinaryWriter(file);
        writer.Write(box);
        writer.Write(place);
        writer.Write(turn);
        writer.Write(new Vector2(4, 5));
        // A box is its middle and its whole size, a matrix goes column by column.
        Assert.Equal([1, 2, 3, 1, 1, 1, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 10, 20, 30, 1, 0, 0.6f, 0, 0.8f, 4, 5], MemoryMarshal.Cast<byte, float>(file.ToArray()).ToArray());

        // Nothing in the bytes tells the types apart, so they must be read in the order they were
        // written.
        file.Position = 0;
        var reader = new BinaryReader(file);
        Assert.Equal((box, place, turn, new Vector2(4, 5)), (reader.ReadBounds(), reader.ReadMatrix4X4(), reader.ReadQuaternion(), reader.ReadVector2()));
    }
}
