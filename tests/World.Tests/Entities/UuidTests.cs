/*
 * Checks how a uuid is packed, with the id from bit 16 up and the entity type from bit 6, and that
 * its parts can be read back.
 */
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

public class UuidTests
{
    [Fact]
    public void A_uuid_tells_whose_it_is()
    {
        Assert.Equal(328320, ZEntity.CharIdToUuid(5));
        // 3 << 16 is 196608 and the monster's type adds 1 << 6. The remaining 32768 is bit 15,
        // which EntIdToUuid leaves clear below.
        Assert.Equal(229440, ZEntity.BaseIdToUuid(EEntityType.EntMonster, 3));
        Assert.Equal(-196544, ZEntity.EntIdToUuid(EEntityType.EntMonster, -3));
        Assert.Equal(-3, ZEntity.UuidToEntId(-196544));
        Assert.Equal(EEntityType.EntErrType, ZEntity.UuidToEntType(25 << 6));

        var made = ZEntity.AnalysisUuid(ZEntity.GenerateClientUuid(true, EEntityType.EntBullet));
        Assert.Equal((true, EEntityType.EntBullet, true), (made.IsClient, made.EntityType, made.IsSummon));
        Assert.Equal(made.InstanceId + 1, ZEntity.AnalysisUuid(ZEntity.GenerateClientUuid(false)).InstanceId);
    }
}
