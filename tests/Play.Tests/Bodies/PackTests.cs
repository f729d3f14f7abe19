/*
 * Checks that AttrPack spreads a vector or rotation over several float attributes and puts it
 * together again. The static constructor registers three packs over the same attributes in the
 * shared dictionary, so what one pack writes another overwrites. Parts reads the floats directly,
 * past the packs.
 */
using Orvex.ZGame;
using Zproto;
using static Zproto.EAttrType;

namespace Play.Tests.Bodies;

public class PackTests
{
    const EAttrPackType Way = (EAttrPackType)1, Turn = (EAttrPackType)2, Torn = (EAttrPackType)3;

    static readonly EAttrType[] parts = [AttrAttachVelocityDirX, AttrAttachVelocityDirY, AttrAttachVelocityDirZ];

    readonly ZAttrCollection attrs = new();

    static PackTests()
    {
        AttrPack.sPackDic_[Way] = new(typeof(Vector3), parts);
        AttrPack.sPackDic_[Turn] = new(typeof(Quaternion), parts);
        // Only two attributes for a rotation that is kept as three angles, which makes every
        // request for this pack a wrong one.
        AttrPack.sPackDic_[Torn] = new(typeof(Quaternion), parts[..2]);
    }

    [Fact]
    public void Several_attributes_are_one_value()
    {
        AttrPack.SetAttr(attrs, Way, new Vector3(1, 2, 3));
        Assert.Equal([1, 2, 3], Parts);
        Assert.Equal(new Vector3(1, 2, 3), AttrPack.GetAttr<Vector3>(attrs, Way));

        AttrPack.SetAttr(attrs, Turn, Quaternion.Euler(0, -90, 0));
        // Angles are stored from 0 to 360, so -90 comes back as 270. Turned by it, forward (0, 0,
        // 1) becomes (-1, 0, 0).
        Assert.Equal(270, Parts[1], 0.01f);
        Assert.Equal(-1, (AttrPack.GetAttr<Quaternion>(attrs, Turn) * Vector3.Forward).X, 1e-5f);
    }

    [Fact]
    public void A_wrong_request_changes_nothing()
    {
        AttrPack.SetAttr(attrs, Way, new Vector3(1, 2, 3));
        AttrPack.SetAttr(attrs, Way, new Vector2(7, 7));
        AttrPack.SetAttr(attrs, EAttrPackType.None, new Vector3(7, 7, 7));
        AttrPack.SetAttr(attrs, Torn, Quaternion.Euler(7, 7, 7));
        Assert.Equal([1, 2, 3], Parts);
        Assert.Equal(default, AttrPack.GetAttr<Vector2>(attrs, Way));
        // A rotation that cannot be read is the identity and not default, whose four zeros are no
        // rotation at all.
        Assert.Equal(Quaternion.Identity, AttrPack.GetAttr<Quaternion>(attrs, Torn));
    }

    float[] Parts => [.. parts.Select(part => attrs.GetAttr<float>(ZAttrCreator.ToIndex(part)))];
}
