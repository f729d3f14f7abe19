using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using System.Buffers.Binary;
using System.Text;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Tells where the meshes, bones, materials and textures of a part lie that tables know by its name.</summary>
public sealed class ZModelStringPool : ZSingleton<ZModelStringPool>, ILifecycle, IInitAsync
{
    const string NameFile = "bin/model/modelstringpool_mobile";

    readonly Dictionary<string, uint> conflictName2Hash_ = [];
    readonly Dictionary<uint, int> modeNameHash2Offset_ = [], textureOffset_ = [];
    uint[] allModelConf_ = [], allTextures_ = [];

    public void Init() { }

    public async VeltTask InitAsync()
    {
        if (await ZResLoader.Instance.LoadAssetAsync<LoadedText>(NameFile, ZCancelSource.NeverCancelToken) is not { } file)
            return;
        Read(file.Bytes);
        var loaded = file;
        ZResLoader.Instance.ReleaseAsset(ref loaded!);
    }

    public void UnInit()
    {
        conflictName2Hash_.Clear();
        modeNameHash2Offset_.Clear();
        textureOffset_.Clear();
        (allModelConf_, allTextures_) = ([], []);
    }

    public uint GetNameRuntimeHash(string? name) => !string.IsNullOrEmpty(name) && conflictName2Hash_.TryGetValue(name, out var hash) ? hash : ZMisc.Hash33(name ?? "");

    /// <param name="offset">by how many levels coarser</param>
    public bool GetMeshLODAddressAndBoneAddress(uint name, EModelLod lod, out uint mesh, out uint bone, int offset = 0)
    {
        (mesh, bone) = (0, 0);
        // A record: the number of levels, mesh and bones of each, the material, three keys of hair.
        if (!modeNameHash2Offset_.TryGetValue(name, out var at) || allModelConf_[at] is var levels && levels == 0)
            return false;
        var slot = Math.Min(offset + Math.Max((int)lod - 1, 0), (int)levels - 1);
        (mesh, bone) = (allModelConf_[at + 1 + 2 * slot], allModelConf_[at + 2 + 2 * slot]);
        return true;
    }

    public bool GetMaterial(uint name, out uint material)
    {
        var found = modeNameHash2Offset_.TryGetValue(name, out var at);
        material = found ? allModelConf_[at + 2 * (int)allModelConf_[at] + 1] : 0;
        return found;
    }

    /// <summary>The forms that hair takes below hats.</summary>
    public bool GetMeshHairKey(uint name, out uint a, out uint b, out uint c)
    {
        (a, b, c) = (0, 0, 0);
        if (!modeNameHash2Offset_.TryGetValue(name, out var at))
            return false;
        at += 2 * (int)allModelConf_[at] + 2;
        (a, b, c) = (allModelConf_[at], allModelConf_[at + 1], allModelConf_[at + 2]);
        return true;
    }

    /// <param name="isPlayer">the larger ones</param>
    public bool GetTextureConf(uint name, bool isPlayer, out uint texD, out uint texDi, out uint texId)
    {
        (texD, texDi, texId) = (0, 0, 0);
        if (!textureOffset_.TryGetValue(name, out var at) || allTextures_[at] is var count && count == 0)
            return false;
        var first = at + 1 + (isPlayer ? (int)count : 0);
        texD = allTextures_[first];
        texDi = count > 1 ? allTextures_[first + 1] : 0;
        texId = count > 2 ? allTextures_[first + 2] : 0;
        return true;
    }

    void Read(ReadOnlySpan<byte> file)
    {
        ReadPlaces(ref file, modeNameHash2Offset_);
        allModelConf_ = ReadValues(ref file);
        ReadPlaces(ref file, textureOffset_);
        allTextures_ = ReadValues(ref file);
        for (var count = ReadInt(ref file); count > 0; count--)
        {
            var length = file[0];   // names are shorter than 128
            var name = Encoding.ASCII.GetString(file.Slice(1, length));
            file = file[(1 + length)..];
            conflictName2Hash_.Add(name, (uint)ReadInt(ref file));
        }
    }

    static void ReadPlaces(ref ReadOnlySpan<byte> file, Dictionary<uint, int> into)
    {
        for (var count = ReadInt(ref file); count > 0; count--)
        {
            var name = (uint)ReadInt(ref file);
            into[name] = ReadInt(ref file);
        }
    }

    static uint[] ReadValues(ref ReadOnlySpan<byte> file)
    {
        var values = new uint[ReadInt(ref file)];
        for (var i = 0; i < values.Length; i++)
            values[i] = (uint)ReadInt(ref file);
        return values;
    }

    static int ReadInt(ref ReadOnlySpan<byte> file)
    {
        var value = BinaryPrimitives.ReadInt32LittleEndian(file);
        file = file[4..];
        return value;
    }
}
