namespace VeltEngine;

/// <summary>Copies into buffers of the device.</summary>
static unsafe class DeviceMemory
{
    /// <summary>A driver that works beside the game takes so many bytes along; for more at once the game would have to wait for it.</summary>
    const int Piece = 8000;

    public static void Write(uint buffer, nint offset, ReadOnlySpan<byte> bytes)
    {
        var most = GraphicsDevice.DrawsWithProcessor ? Piece : bytes.Length;
        fixed (byte* data = bytes)
            for (var at = 0; at < bytes.Length; at += most)
                GraphicsDevice.Gl.NamedBufferSubData(buffer, offset + at, (nuint)Math.Min(most, bytes.Length - at), data + at);
    }
}
