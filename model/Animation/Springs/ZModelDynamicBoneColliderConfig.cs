using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Which shapes of the body the chains of a part keep off: by the part's name, then by the chain's.</summary>
public sealed class ZModelDynamicBoneColliderConfig : DataAsset
{
    public Dictionary<string, BoneColliderData> DynamicBoneColliderDict = [];

    [Serializable]
    public sealed class BoneColliderData
    {
        public Dictionary<string, List<string>> DynamicBoneColliderList = [];
    }
}
