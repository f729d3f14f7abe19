/*
 * Checks how ZPinchUtils.AddValue turns a slider value into the scale of a bone, kept in the two
 * dictionaries of a PinchGaleData.
 */
using Orvex.Utility;

namespace Core.Tests;

public class AppearanceTests
{
    const uint Parent = 1, Bone = 2;

    [Fact]
    public void A_slider_scales_one_axis()
    {
        using var data = PinchGaleData.MakeDefault();
        Add(data, Bone, 0.2f, 1, false);
        Assert.Equal(new(1, 1.2f, 1), data.ModifedLocalScale[Bone]);
        Assert.Equal(Vector3.One, data.ChangeTransDict[Bone]);
        // A value of 0 still marks the bone as changed but makes no scale entry for it.
        Add(data, Parent, 0, 0, false);
        Assert.True(data.ChangeTransDict.ContainsKey(Parent) && !data.ModifedLocalScale.ContainsKey(Parent));
    }

    [Fact]
    public void An_independent_bone_is_freed_of_its_parents_change_once()
    {
        using var data = PinchGaleData.MakeDefault();
        data.ModifedLocalScale.Add(Parent, new(2, 2, 2));
        data.ChangeTransDict.Add(Parent, Vector3.One);
        // The parent's 2 is divided out first, 1 / 2 = 0.5 on each axis, then 0.5 is added to x.
        Add(data, Bone, 0.5f, 0, true);
        Assert.Equal(new(1, 0.5f, 0.5f), data.ModifedLocalScale[Bone]);
        // Only x grows, to 1.5: y and z stay 0.5 because the parent is not divided out again.
        Add(data, Bone, 0.5f, 0, true);
        Assert.Equal(new(1.5f, 0.5f, 0.5f), data.ModifedLocalScale[Bone]);
    }

    [Fact]
    public void Data_that_was_never_made_can_be_given_up()
    {
        var data = new PinchGaleData();
        data.Clear();
        data.Dispose();
    }

    static void Add(PinchGaleData data, uint bone, float value, int axis, bool independent) =>
        ZPinchUtils.AddValue(ref data, independent, Parent, bone, value, axis);
}
