/*
 * Resolves the hash of a part's name to the hashes of its meshes, bones, material, hair forms and
 * textures. InitAsync fills the tables from binary files, and UnInit empties them again. The
 * records lie packed in flat arrays, and dictionaries map a name's hash to the offset where its
 * record starts. Callers first turn a name into a hash with GetNameRuntimeHash and then pass that
 * hash to the other lookups, which return false when no record is known.
 */
using DAraz;
using DAraz.Interface;
using System.Runtime.InteropServices;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Tells where the meshes, bones, materials and textures of a part lie that tables know by its name.</summary>
public sealed partial class ZModelStringPool : ZSingleton<ZModelStringPool>, ILifecycle, IInitAsync
{
    const string NameFile = "bin/model/modelstringpool_mobile", SliderFile = "pinch/modifydatagroupconfig";

    /// <summary>
    /// Names whose hash is given by the file instead of being computed.
    /// </summary>
    readonly Dictionary<string, uint> conflictName2Hash_ = [];
    /// <summary>
    /// Offsets into allModelConf_ and allTextures_, so each pair must be filled from the same file.
    /// </summary>
    readonly Dictionary<uint, int> modeNameHash2Offset_ = [], textureOffset_ = [];
    uint[] allModelConf_ = [], allTextures_ = [];
    ModifyDataGroupConfig? pinchBodyConfig_;

    /// <summary>The sliders of all bodies.</summary>
    public ModifyDataGroupConfig? PinchBodyConfig => pinchBodyConfig_;

    public void Init() { }

    public async VeltTask InitAsync()
    {
        // Started here but awaited last, so that the sliders load alongside the three files. The
        // three readers fill separate fields and may finish in any order.
        var sliders = ZResLoader.Instance.LoadAssetAsync<ModifyDataGroupConfig>(SliderFile, ZCancelSource.NeverCancelToken);
        await VeltTask.WhenAll(Read(NameFile, ReadNames), Read(AdapterFile, ReadAdapters), Read(ColorFile, ReadColors));
        pinchBodyConfig_ = await sliders;
    }

    public void UnInit()
    {
        ZResLoader.Instance.ReleaseAsset(ref pinchBodyConfig_);
        conflictName2Hash_.Clear();
        modeNameHash2Offset_.Clear();
        textureOffset_.Clear();
        (allModelConf_, allTextures_) = ([], []);
        modelAdapterName2Index_.Clear();
        modelEquipColorName2Index_.Clear();
        (modelAdapterVector3s_, modelEquipColors_) = ([], []);
    }

    /// <summary>
    /// The table of exceptions goes first, because a computed hash would miss the records of those
    /// names. Null is hashed like an empty name.
    /// </summary>
    public uint GetNameRuntimeHash(string? name) => !string.IsNullOrEmpty(name) && conflictName2Hash_.TryGetValue(name, out var hash) ? hash : ZMisc.Hash33(name ?? "");

    /// <param name="offset">by how many levels coarser</param>
    public bool GetMeshLODAddressAndBoneAddress(uint name, EModelLod lod, out uint mesh, out uint bone, int offset = 0)
    {
        (mesh, bone) = (0, 0);
        // A record: the number of levels, mesh and bones of each, the material, three keys of hair.
        if (!modeNameHash2Offset_.TryGetValue(name, out var at) || allModelConf_[at] is var levels && levels == 0)
            return false;
        // Level values 0 and 1 both give slot 0, and the result is capped at the coarsest level
        // present. With lod 3, offset 1 and 3 levels, 1 + 2 = 3 is capped to 2, so mesh and bones
        // are read at at + 5 and at + 6.
        var slot = Math.Min(offset + Math.Max((int)lod - 1, 0), (int)levels - 1);
        (mesh, bone) = (allModelConf_[at + 1 + 2 * slot], allModelConf_[at + 2 + 2 * slot]);
        return true;
    }

    public bool GetMaterial(uint name, out uint material)
    {
        var found = modeNameHash2Offset_.TryGetValue(name, out var at);
        // The material follows the pairs of mesh and bones: with 6 levels it is at at + 13. A
        // record without levels still has one, at at + 1.
        material = found ? allModelConf_[at + 2 * (int)allModelConf_[at] + 1] : 0;
        return found;
    }

    /// <summary>The forms that hair takes below hats.</summary>
    public bool GetMeshHairKey(uint name, out uint a, out uint b, out uint c)
    {
        (a, b, c) = (0, 0, 0);
        if (!modeNameHash2Offset_.TryGetValue(name, out var at))
            return false;
        // Skips the count, the pairs and the material, so with 6 levels the three keys start at at
        // + 14.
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
        // A record is a count, that many common textures, and then as many for the player. With a
        // count of 3 the common ones start at at + 1 and the player's at at + 4.
        var first = at + 1 + (isPlayer ? (int)count : 0);
        texD = allTextures_[first];
        // A record may hold fewer than three kinds; the missing ones stay 0.
        texDi = count > 1 ? allTextures_[first + 1] : 0;
        texId = count > 2 ? allTextures_[first + 2] : 0;
        return true;
    }

    static async VeltTask Read(string address, Action<BinaryReader> read)
    {
        // A file that does not load leaves its tables empty, and the lookups then find nothing.
        if (await ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, ZCancelSource.NeverCancelToken) is not { } file)
            return;
        // The callback has to take all it needs into the tables before the asset is released
        // below.
        using (var reader = new BinaryReader(new MemoryStream(file.Bytes)))
            read(reader);
        var loaded = file;
        ZResLoader.Instance.ReleaseAsset(ref loaded!);
    }

    void ReadNames(BinaryReader file)
    {
        // The order of these reads is the layout of the file; changing it would misread all that
        // follows.
        ReadPlaces(modeNameHash2Offset_);
        allModelConf_ = ReadArray<uint>(file);
        ReadPlaces(textureOffset_);
        allTextures_ = ReadArray<uint>(file);
        for (var count = file.ReadInt32(); count > 0; count--)
            conflictName2Hash_[file.ReadString()] = file.ReadUInt32();

        void ReadPlaces(Dictionary<uint, int> into)
        {
            for (var count = file.ReadInt32(); count > 0; count--)
                into[file.ReadUInt32()] = file.ReadInt32();
        }
    }

    /// <summary>Their number, and then all of them.</summary>
    static T[] ReadArray<T>(BinaryReader file) where T : unmanaged
    {
        var values = new T[file.ReadInt32()];
        // Fills the array with raw bytes, so the layout of T in memory must match the file. A file
        // that ends too early throws.
        file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
