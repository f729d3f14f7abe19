/*
 * Checks that a buff's forced movement starts with the buff and ends with it. Each case encodes
 * the effect's parameters by hand as protobuf bytes, wraps them in the sync message a server would
 * send and feeds that to the entity parser. The player's virtual position is then compared before,
 * during and after the buff. Both models have to be loaded first.
 */
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Buffs that move the player against his will.</summary>
[Collection(nameof(RunningGame))]
public sealed class BuffForceTests
{
    const int Troll = 1, Plain = 1;

    [Fact]
    public void Wells_draw_him_and_belts_carry_him_until_the_buff_ends()
    {
        using var stage = new Stage().Player().Monster(Troll);
        var troll = stage.Others[0];
        stage.Until(() => stage.Me.Model!.Loaded && troll.Model!.Loaded);

        // The troll stands ahead, and the belt runs to the right.
        Assert.Equal((0, 1), MovedBy(troll, EBuffEffectLogicPbType.Gravity, Floats((2, 1), (4, 0.5f), (5, 9)), All(6, 7)));
        // The pairs are X and Z, rounded to whole units, so a drift of 0.8 to the right in the one
        // second counts as (1, 0).
        Assert.Equal((1, 0), MovedBy(stage.Me, EBuffEffectLogicPbType.TeleportBelt, Floats((1, 90), (2, 1))));

        (int, int) MovedBy(ZEntity host, EBuffEffectLogicPbType kind, params byte[][] data)
        {
            var from = stage.Me.GetLocalAttrVirtualPos();
            Tell(host, kind, [.. data.SelectMany(part => part)]);
            stage.Pass(1);
            var way = stage.Me.GetLocalAttrVirtualPos() - from;
            Tell(host, kind, null);
            // The removal gets a moment to take effect before the place is noted; from then on he
            // may move no more than 0.01.
            stage.Pass(0.1f);
            var place = stage.Me.GetLocalAttrVirtualPos();
            stage.Pass(0.5f);
            Assert.InRange((stage.Me.GetLocalAttrVirtualPos() - place).Length, 0, 0.01f);
            return ((int)MathF.Round(way.X), (int)MathF.Round(way.Z));
        }
    }

    /// <summary>
    /// Data starts a buff and null removes it. The effect's kind serves as the buff's uuid in both
    /// messages, so the removal names the very buff that was added.
    /// </summary>
    static void Tell(ZEntity host, EBuffEffectLogicPbType kind, byte[]? data)
    {
        var delta = AoiSyncDelta.Rent();
        if (data == null)
        {
            delta.BuffEffect = BuffEffectSync.Rent();
            var end = BuffEffect.Rent();
            (end.Type, end.BuffUuid) = (EBuffEventType.BuffEventRemove, (int)kind);
            delta.BuffEffect.BuffEffects.Add(end);
        }
        else
        {
            delta.BuffInfos = BuffInfoSync.Rent();
            var (buff, effect) = (BuffInfo.Rent(), BuffEffectLogicInfo.Rent());
            (buff.BuffUuid, buff.BaseId, buff.TableUuid, buff.Layer) = ((int)kind, Plain, Plain, 1);
            (effect.EffectType, effect.RawData) = (kind, ByteString.CopyFrom(data));
            buff.LogicEffect.Add(effect);
            delta.BuffInfos.BuffInfos.Add(buff);
        }
        ZEntityCreator.ParseEntityProto(host, delta);
    }

    /// <summary>
    /// Each field is a tag byte, the number shifted by three with wire type 5 for four bytes, and
    /// then the float. Field 2 gives 2 &lt;&lt; 3 | 5 = 21. The tag fits one byte only up to field
    /// 15.
    /// </summary>
    static byte[] Floats(params (int Field, float Value)[] fields) => [.. fields.SelectMany(field => (byte[])[(byte)(field.Field << 3 | 5), .. BitConverter.GetBytes(field.Value)])];

    /// <summary>Every bit of a mask.</summary>
    static byte[] All(params int[] fields) => [.. fields.SelectMany(field => (byte[])[(byte)(field << 3), 255, 127])];
}
