namespace Orvex.ZGame;

/// <param name="attachUid">0 for nobody any more</param>
public readonly record struct ECSModelAttachBone(uint attachUid, Hash128 attachBoneHash);
