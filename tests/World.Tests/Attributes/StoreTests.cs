/*
 * Tests the attribute store through an Owner that notes each message in Told. SetAttr writes
 * values of the game itself and ParseProto those of the server; both address an attribute by the
 * index that ToIndex makes from its enum. Changes count from SetChangeMark on, so most tests set
 * up their values, call it, and then look at return values, watchers or Told. Refused input shows
 * as logged errors, which LoggedErrors collects, and not as exceptions.
 */
using DAraz.Pool.Collections;
using Data.Tests;
using Orvex.ZGame;
using Zproto;

namespace World.Tests.Attributes;

public class StoreTests
{
    static readonly uint level = ZAttrCreator.ToIndex(EAttrType.AttrLevel), state = ZAttrCreator.ToIndex(EAttrType.AttrState);
    static readonly uint weapon = ZAttrCreator.ToIndex(EAttrLocalType.EWeaponId), lod = ZAttrCreator.ToIndex(EAttrModelType.EModelLod);

    readonly Owner owner = new();

    ZAttrCollection Attrs => owner.Attrs;

    [Fact]
    public void Only_another_value_counts_as_a_change()
    {
        Assert.False(Attrs.SetAttr(weapon, 3));       // nobody hears of what an owner starts with
        Assert.Equal(3, Attrs.GetAttr<int>(weapon));
        Attrs.SetChangeMark();
        Assert.False(Attrs.SetAttr(weapon, 3));
        // The 4 is written all the same, but not reported as a change.
        Assert.False(Attrs.SetAttr(weapon, 4, ignoreAttrChanged: true));
        Assert.False(Attrs.HasAttrChanged());
        // The value is 4 already; ignoreCompare makes it count as a change nonetheless.
        Assert.True(Attrs.SetAttr(weapon, 4, ignoreCompare: true));
        Assert.True(Attrs.SetAttr(lod, 0));           // what nobody has set yet
        // Asking clears the mark. The tuple is evaluated from left to right, so the first call
        // finds the change and the second finds none.
        Assert.Equal((true, false), (Attrs.HasAttrChanged(), Attrs.HasAttrChanged()));
        Assert.True(Attrs.DelAttr(weapon));
        Assert.False(Attrs.TryGetAttr<int>(weapon, out _));
    }

    [Fact]
    public void An_attribute_keeps_its_type()
    {
        Attrs.SetAttr(weapon, 3);
        var errors = LoggedErrors.During(() =>
        {
            // An attribute written as int refuses a float and reads as 0 for a long, and the 3
            // stays as it was.
            Assert.False(Attrs.SetAttr(weapon, 1.5f));
            Assert.Equal(0, Attrs.GetAttr<long>(weapon));
            Assert.False(Attrs.SetAttr(ZAttrCreator.ToIndex(EAttrLocalType.EAbnormalGlobal), 1));
        });
        // The third message names the attribute by its index, not by its enum name.
        Assert.Equal(
            ["arr type err, type=Single, enum=EWeaponId", "arr type err, type=Int64, enum=EWeaponId", $"arr type err, type=Int32, attrIndex={0x80000000 + 96}"], errors);
        Assert.Equal(3, Attrs.GetAttr<int>(weapon));
    }

    [Fact]
    public void A_bad_record_of_the_server_leaves_the_others()
    {
        Attrs.SetAttr(lod, 7);
        Attrs.SetChangeMark();
        // The second, third and fourth records are refused: an unknown id, a model attribute that
        // does not come from the server, and a byte that is no readable name. Level and state on
        // either side of them arrive, and lod keeps its 7.
        var errors = LoggedErrors.During(() => Attrs.ParseProto(Owner.Records(
            ((int)level, 5), (9_999_999, 1), (unchecked((int)lod), 1), ((int)EAttrType.AttrName, 120), ((int)state, 2))));
        Assert.Equal(3, errors.Length);
        Assert.Equal((5, 2, 7), (Attrs.GetAttr<int>(level), Attrs.GetAttr<int>(state), Attrs.GetAttr<int>(lod)));
        Assert.Equal(["AttrLevel", "AttrState"], owner.Told);

        // Level 5 is no news and is not told again, while the same state is.
        Attrs.ParseProto(Owner.Records(((int)level, 5), ((int)state, 2)));
        Assert.Equal(["AttrLevel", "AttrState", "AttrState"], owner.Told);     // each state counts
    }

    [Fact]
    public void A_full_set_replaces_what_the_server_sent_before()
    {
        Attrs.ParseProto(Owner.Records(((int)level, 5), ((int)state, 2)));
        Attrs.SetAttr(weapon, 3);
        // A watcher that writes something new meanwhile, and one that fails.
        Watcher.Of(Attrs, level, true, () => Attrs.SetAttr(ZAttrCreator.ToIndex(EAttrLocalType.EComboCount), Attrs.GetAttr<int>(level)));
        // The state is missing from the full set and so changes, which runs this watcher. Its
        // exception is logged and must not stop the rest of the set.
        Watcher.Of(Attrs, state, true, () => throw new InvalidOperationException());
        Assert.Single(LoggedErrors.During(() => Attrs.ParseProto(Owner.Records(((int)level, 6)), true)));
        // State is gone, as the server no longer sends it. The weapon was set locally, so a full
        // set leaves it alone.
        Assert.Equal((6, 0, 3), (Attrs.GetAttr<int>(level), Attrs.GetAttr<int>(state), Attrs.GetAttr<int>(weapon)));
        // The owner hears of a full set as one reset, not attribute by attribute.
        Assert.Equal(["reset"], owner.Told);
    }

    [Fact]
    public void A_new_life_begins_with_nothing_set()
    {
        // Keeps hold of the attribute object itself across the reset. It must be emptied with the
        // store and still be the one the store reads afterwards, as the 6 at the end shows.
        var lent = (IntAttr)Attrs.GetIAttr(ZAttrCreator.ToIndex(EAttrLocalType.EComboCount))!;
        lent.SetValue(4);
        Attrs.SetAttr(weapon, 3);
        Attrs.SetAttr(ZAttrCreator.ToIndex(EAttrModelType.EModelSkeleton), "bones");
        Attrs.ParseProto(Owner.Records(((int)level, 5)));
        Attrs.ResetAll();
        // The reset store is given its host and change mark again before its next life is checked.
        Attrs.SetHost(owner);
        Attrs.SetChangeMark();
        // One false for four checks: neither attribute is found, left is 0 and the lent object is
        // empty.
        Assert.False(Attrs.TryGetAttr<int>(weapon, out var left) || Attrs.TryGetAttr<int>(level, out left) || left != 0 || lent.Value != 0);
        Assert.NotEqual("bones", Attrs.GetAttr<string>(ZAttrCreator.ToIndex(EAttrModelType.EModelSkeleton)));

        // The same values as in the life before are news.
        Attrs.ParseProto(Owner.Records(((int)level, 5)));
        Assert.Equal(["AttrLevel"], owner.Told);
        Assert.True(Attrs.SetAttr(weapon, 3));
        lent.SetValue(6);
        Assert.Equal(6, Attrs.GetAttr<int>(ZAttrCreator.ToIndex(EAttrLocalType.EComboCount)));
    }

    [Fact]
    public void Watchers_stay_with_an_attribute_whose_holder_is_replaced()
    {
        var watcher = Watcher.Of(Attrs, weapon);
        Attrs.SetChangeMark();
        var other = new IntAttr();
        other.SetValue(9);
        // The new holder takes over the watchers of the old one. The mark is cleared in between,
        // so the second change can reach the watcher only through the new holder.
        Attrs.SetIAttr(weapon, other);
        Assert.True(watcher.IsChanged);
        watcher.MarkChanged(false);
        Attrs.SetAttr(weapon, 10);
        Assert.True(watcher.IsChanged);
        // A float holder does not fit an int attribute and is refused with an error.
        Assert.Single(LoggedErrors.During(() => Attrs.SetIAttr(weapon, new FloatAttr())));
    }

    [Fact]
    public void Several_can_contribute_to_a_mixed_attribute()
    {
        var effect = ZAttrCreator.ToIndex(EAttrModelType.EModelWeaponEffectL);
        var watcher = Watcher.Of(Attrs, effect);
        Attrs.SetChangeMark();
        // With -1 a contribution gets a new number, here 0 and then 1, by which it can be changed
        // or removed. The 8, given with 2, shows over the 5, given with 1.
        Assert.Equal((0, 1), (Attrs.SetMixAttr(effect, 5, -1, 1), Attrs.SetMixAttr(effect, 8, -1, 2)));
        Assert.Equal(8, Attrs.GetMixAttr<int>(effect));
        Assert.True(watcher.IsChanged);
        Assert.Equal(-1, Attrs.SetMixAttr(effect, 8, 1, 2));      // nothing new
        // Without contribution 1 the other one shows again.
        Attrs.RemoveMixAttr(effect, 1);
        Assert.Equal(5, Attrs.GetMixAttr<int>(effect));
        Attrs.ResetAttrs();
        var errors = LoggedErrors.During(() =>
        {
            // After the reset the attribute holds nothing mixed, so reading it fails with an
            // error. The weapon is a plain attribute and takes no contributions: -1 is the answer.
            Assert.False(Attrs.TryGetMixAttr<int>(effect, out _));
            Assert.Equal(-1, Attrs.SetMixAttr(weapon, 1, 0, 0));
        });
        Assert.Equal(["mixArr type err, enum=EModelWeaponEffectL", $"mixAttr type err, type=Int32, attrIndex={weapon}"], errors);
    }

    [Fact]
    public void Lists_are_copied_and_may_own_what_they_hold()
    {
        var skills = ZAttrCreator.ToIndex(EAttrLocalType.EOwnedSkillList);
        var mine = ZList<int>.Rent();
        mine.Add(1);
        Attrs.SetAttr(skills, mine);
        // Goes to the caller's list, not to the copy in the store.
        mine.Add(2);
        var own = Attrs.GetAttr<ZList<int>>(skills);
        Assert.Equal([1], own);
        // Source and target are the same list here; emptying the target before copying would lose
        // the 1.
        Attrs.SetAttr(skills, own, ignoreCompare: true);      // its own list, changed in place or not
        Assert.Equal([1], Attrs.GetAttr<ZList<int>>(skills));
        Attrs.DelAttr(skills);
        Assert.Null(Attrs.GetAttr<ZList<int>?>(skills));

        var wear = ZAttrCreator.ToIndex(EAttrLocalType.EWearEquip);
        var worn = ZList<SingleWearData>.Rent();
        SingleWearData hat = SingleWearData.Rent(), shoe = SingleWearData.Rent();
        (hat.FashionID, shoe.FashionID) = (1, 2);
        worn.Add(hat);
        worn.Add(shoe);
        Attrs.SetAttr(wear, worn);
        worn.Remove(hat);
        // The store compares the old list with the new one before it gives entries back. The hat
        // is missing from the new list, so it returns to the pool and its id is wiped to 0; the
        // shoe is in both and must stay whole.
        Attrs.SetAttr(wear, worn);
        Assert.Equal((0, 2), (hat.FashionID, shoe.FashionID));      // only what is worn no more went back
        Assert.Equal([shoe], Attrs.GetAttr<ZList<SingleWearData>>(wear));
    }

    [Fact]
    public void A_record_written_again_stays_in_use()
    {
        var anim = ZAttrCreator.ToIndex(EAttrModelType.EModelAnimObjState);
        var data = AnimObjData.Rent("wave", 0, 0, false);
        Attrs.SetAttr(anim, data);
        // Old and new are the same object, so giving back the old one would wipe the record just
        // written.
        Attrs.SetAttr(anim, data, ignoreCompare: true);
        Assert.Equal("wave", data.clipName);
        // Another record takes the place, and now the first one is given back and wiped.
        Attrs.SetAttr(anim, AnimObjData.Rent("nod", 0, 0, false));
        Assert.Equal("", data.clipName);

        var picture = new BytesAttr();
        picture.SetValue(ByteString.CopyFrom([1, 2]));
        // Again old and new are one, and the bytes must outlive the write.
        picture.SetValue(picture.Value);
        // Many new strings of the same length would soon reuse a buffer that had been released too
        // early, and the picture would then read 8, 9.
        for (var i = 0; i < 1000; i++)
            ByteString.CopyFrom([8, 9]);
        Assert.Equal([1, 2], picture.Value.ToByteArray());
    }
}
