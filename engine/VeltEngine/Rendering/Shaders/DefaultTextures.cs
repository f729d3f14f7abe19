namespace VeltEngine;

/// <summary>What samplers read that got no texture: one white texel of the right kind.</summary>
internal static class DefaultTextures
{
    /// <summary>
    /// Middle gray, 128 of 255 or about 0.502, for properties whose default is named "gray".
    /// </summary>
    public static Texture2D Gray { get; } = MakeGray();
    public static Texture2DArray Array { get; } = MakeArray();
    public static Texture3D Volume { get; } = MakeVolume();

    static Texture2D MakeGray()
    {
        var texture = new Texture2D(1, 1, GraphicsFormat.R8G8B8A8_UNorm) { Name = "gray" };
        texture.SetPixels<byte>([128, 128, 128, 255]);
        return texture;
    }

    static Texture2DArray MakeArray()
    {
        var texture = new Texture2DArray(1, 1, 1, GraphicsFormat.R8G8B8A8_UNorm) { Name = "white array" };
        texture.SetPixels<byte>([255, 255, 255, 255], 0);
        texture.Apply();
        return texture;
    }

    static Texture3D MakeVolume()
    {
        var texture = new Texture3D(1, 1, 1, GraphicsFormat.R8G8B8A8_UNorm) { Name = "white volume" };
        texture.SetPixels<byte>([255, 255, 255, 255]);
        texture.Apply();
        return texture;
    }
}
