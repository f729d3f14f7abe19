/*
 * Contract for getting assets, instances and file contents and for giving them back:
 * CreateInstanceAsync pairs with ReleaseInstance, LoadAssetAsync with ReleaseAsset, and GetIntPtr
 * with ReleasePtr.
 */
namespace ZResource;

/// <summary>Loads what has an address, and reads files.</summary>
public interface IResLoader
{
    VeltTask<Scenode?> CreateInstanceAsync(ZResAddress address, uint token, int priority = 0, bool allowFail = false,
        bool asyncCreate = false, Transform? parent = null, bool posStay = true);

    bool ReleaseInstance(ref Scenode? instance, bool posStay = false, bool parentStay = false, bool useCache = true);

    VeltTask<T?> LoadAssetAsync<T>(ZResAddress address, uint token, int priority = 0, bool allowFail = false) where T : VeltObject;

    /// <summary>
    /// Takes the hash itself; ZResLoader derives it from a ZResAddress with
    /// ResourceManager.GetAddressRealHash.
    /// </summary>
    VeltTask<T?> LoadAssetAsync<T>(uint address, uint token, int priority = 0, bool allowFail = false) where T : VeltObject;

    /// <summary>
    /// By reference, so that ZResLoader can null the caller's variable along with the reference it
    /// gives up.
    /// </summary>
    bool ReleaseAsset<T>(ref T? asset) where T : VeltObject;

    Stream? ReadStream(string fileName, int offset = 0, ENativeFileType streamType = ENativeFileType.Bytes);

    string GetString(string fileName, int offset = 0);

    bool GetIntPtr(string fileName, out int len, out nint buffer, int offset = 0);

    void ReleasePtr(nint buffer);

    bool ExistFile(ENativeFileType type, string fileName);
}
