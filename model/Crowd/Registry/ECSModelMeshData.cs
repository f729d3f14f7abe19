namespace Orvex.ZGame;

/// <param name="meshInstID">0 for none</param>
/// <param name="batchMeshID">the renderer's number</param>
public readonly record struct ECSModelMeshData(int meshInstID, uint batchMeshID, VersionedExternalBlobPtr<SkinnedMeshInfoBlob> skin, Bounds bounds);
