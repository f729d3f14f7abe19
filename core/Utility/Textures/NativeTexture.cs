using DAraz;
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Utility.Native;

/// <summary>A picture that is no asset: taken, downloaded or saved by the player. It owns its texture and counts its users.</summary>
public sealed class NativeTexture : IObjPooled
{
    internal const int LargestSide = 8192;

    static int idGen_;
    int size_;

    /// <summary>Never given twice in a run; 0 once recycled.</summary>
    public int Id { get; private set; }
    public string? FilePath { get; private set; }
    public Texture2D? MainTexture { get; private set; }
    public bool IsNative { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public int RefCount { get; internal set; }

    /// <summary>Bytes of the file, or for other pictures those that a file of theirs would have.</summary>
    public int Size
    {
        get
        {
            if (size_ == 0 && MainTexture)
                size_ = ImageCodec.Jpg(MainTexture!).Length;
            return size_;
        }
    }

    public void Load(string filePath, bool mipmap, int largestSide = LargestSide)
    {
        Clear();
        (FilePath, IsNative) = (filePath, true);
        var file = File.ReadAllBytes(filePath);
        size_ = file.Length;
        if (IsPicture(file) && Decode(file, mipmap, largestSide) is { } texture)
        {
            texture.Name = Path.GetFileNameWithoutExtension(filePath);
            Take(texture);
        }
        else
        {
            ZDebug.LogError("[NativeTexture]获取图片长宽错误，请检查贴图 {0}", filePath);
        }
    }

    public void Load(Texture2D? tex)
    {
        IsNative = false;
        if (tex)
            Take(tex!);
        else
            (MainTexture, Width, Height) = (null, 0, 0);
    }

    public void OnRent() => Id = ++idGen_;

    public void OnRecycle()
    {
        Id = 0;
        Clear();
    }

    public void Recycle() => ZObjectPool<NativeTexture>.Shared.Recycle(this);

    static bool IsPicture(ReadOnlySpan<byte> file) => file is [0x89, 0x50, ..] or [0xFF, 0xD8, ..];

    static Texture2D? Decode(byte[] file, bool mipmap, int largestSide)
    {
        // Takes the picture's own size; two texels are the least that can have a smaller level.
        var texture = new Texture2D(2, 2, TextureFormat.RGBA32, mipmap);
        if (ImageCodec.Load(texture, file, largestSide))
            return texture;
        VeltObject.Destroy(texture);
        return null;
    }

    void Take(Texture2D texture)
    {
        (MainTexture, Width, Height) = (texture, texture.Width, texture.Height);
        RefCount++;
    }

    void Clear()
    {
        if (RefCount > 0)
            ZDebug.LogError("[NativeTexture] 引用计数出现问题，请检查！！！ FilePath:{0}", FilePath);
        VeltObject.Destroy(MainTexture);
        (FilePath, MainTexture, IsNative) = (null, null, false);
        Width = Height = size_ = RefCount = 0;
    }
}
