using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Utility.Native;

/// <summary>
/// All pictures that are no assets, by number. Asking for one by file or texture counts as a use, which
/// <see cref="Remove(int)"/> ends; the last one destroys the texture.
/// </summary>
public sealed class NativeTextureManager : ZSingleton<NativeTextureManager>, ILifecycle
{
    readonly Dictionary<int, (NativeTexture Texture, int Token)> textureCache_ = new(32);

    public void Init() { }

    public void UnInit() { }

    public NativeTexture? Get(int id)
    {
        if (textureCache_.TryGetValue(id, out var found))
            return found.Texture;
        ZDebug.LogError("can't find id {0}", id);
        return null;
    }

    /// <summary>Null when the file is missing or no picture.</summary>
    public NativeTexture? Get(string path, int token, bool mipmap = false, int largestSide = NativeTexture.LargestSide)
    {
        if (!File.Exists(path))
            return null;
        foreach (var (present, _) in textureCache_.Values)
            if (present.FilePath == path)
                return Share(present);
        var texture = ZObjectPool<NativeTexture>.Shared.Rent();
        try
        {
            texture.Load(path, mipmap, largestSide);
        }
        finally
        {
            if (!texture.MainTexture)
                texture.Recycle();
        }
        return texture.MainTexture ? Add(texture, token) : null;
    }

    /// <summary>From now on the texture belongs to the manager.</summary>
    public NativeTexture? Get(Texture2D? tex, int token)
    {
        if (!tex)
            return null;
        foreach (var (present, _) in textureCache_.Values)
            if (ReferenceEquals(present.MainTexture, tex))
                return Share(present);
        var texture = ZObjectPool<NativeTexture>.Shared.Rent();
        texture.Load(tex);
        return Add(texture, token);
    }

    public void Remove(NativeTexture tex) => Remove(tex.Id);

    public void Remove(int id)
    {
        if (!textureCache_.TryGetValue(id, out var found))
        {
            ZDebug.LogError("[NativeTexture] Remove fail, id:{0}", id);
            return;
        }
        if (--found.Texture.RefCount > 0)
            return;
        textureCache_.Remove(id);
        found.Texture.Recycle();
    }

    static NativeTexture Share(NativeTexture texture)
    {
        texture.RefCount++;
        return texture;
    }

    NativeTexture Add(NativeTexture texture, int token)
    {
        textureCache_.Add(texture.Id, (texture, token));
        return texture;
    }
}
