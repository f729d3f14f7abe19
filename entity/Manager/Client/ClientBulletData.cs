using Zproto;

namespace Orvex.ZGame;

/// <summary>A bullet of the client that waits to be made.</summary>
readonly record struct ClientBulletData(long Uuid, int CfgId, ClientBulletEntParams Params)
{
    public static ClientBulletData Rent(int cfgId, in ClientBulletEntParams bulletParams) =>
        new(ZEntity.GenerateClientUuid(true, EEntityType.EntBullet), cfgId, bulletParams);
}
