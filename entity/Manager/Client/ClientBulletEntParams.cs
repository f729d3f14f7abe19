namespace Orvex.ZGame;

/// <summary>A bullet that this client is to fly.</summary>
/// <param name="TargetUuid">0 for none</param>
/// <param name="CheckCode">by which the server knows its hits</param>
/// <param name="SummonerPos">where the summoner stood</param>
/// <param name="SummonerOffset">from where it came, as seen by the summoner</param>
/// <param name="SkinId">what it looks like; 0 for as usual</param>
public readonly record struct ClientBulletEntParams(long TopSummonerId, long SummonerId, long TargetUuid, int CfgId, int Camp, int TargetPartId, int CheckCode,
    Vector3 SummonerPos, Vector3 SummonerOffset, Quaternion SummonerRot, Quaternion SummonerRotOffset, int SkinId);
