/*
 * Checks component types and their parts without a world: attributes reached by index, ZMixItem,
 * which makes one value of several indexed contributions, outline requests chosen by mask, and the
 * equality of attachments. Each test builds its own values and shares no state. Mixes and the
 * component with the rented dictionary are disposed once they are done with.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame;

namespace Ecs.Tests;

public class ComponentTests
{
    [Fact]
    public void Packed_attributes_have_their_index()
    {
        var dir = new AttrDirComponent { [0] = 1, [1] = 2, [2] = 3 };
        Assert.Equal(new Vector3(1, 2, 3), dir.Value);
        Assert.Throws<IndexOutOfRangeException>(() => dir[3]);
        var glide = new AttrGlideComponent { [2] = 5, [3] = 9 };
        // Index 2 of the glide is its RotAngle. Index 3 takes a write silently and reads 0,
        // whereas the direction throws.
        Assert.Equal((5, 0), (glide.RotAngle, glide[3]));
    }

    /// <summary>
    /// Value 3 sits at index 0 and value 4 at index 5, both with weight 10. MaxWeight keeps the
    /// earlier one on a tie, hence 3, and an emptied mix is 0 even for Multiply.
    /// </summary>
    [Theory]
    [InlineData(EMixOperator.Add, 7, 4, 0)]
    [InlineData(EMixOperator.Multiply, 12, 4, 0)]
    [InlineData(EMixOperator.MaxValue, 4, 4, 0)]
    [InlineData(EMixOperator.MaxIndex, 4, 4, 0)]
    [InlineData(EMixOperator.MaxWeight, 3, 4, 0)]
    public void A_mix_makes_one_value_of_its_contributions(EMixOperator mixOperator, int both, int second, int none)
    {
        var mix = new ZMixItem<int>(mixOperator);
        Assert.Equal(0, mix.SetValue(3, weight: 10));
        Assert.Equal(5, mix.SetValue(4, 5, 10));
        Assert.Equal((both, 2), (mix.Value, mix.Count));
        Assert.True(mix.Remove(0));
        Assert.False(mix.Remove(0));
        Assert.Equal(second, mix.Value);
        Assert.True(mix.Remove(5));
        Assert.Equal((none, 0), (mix.Value, mix.Count));
        mix.Dispose();
    }

    [Fact]
    public void A_full_mix_refuses_more()
    {
        var mix = new ZMixItem<float>(EMixOperator.Add);
        for (var i = 0; i < ZMixItem<float>.MAX_MIX_INDEX; i++)
            Assert.Equal(i, mix.SetValue(1));
        Assert.Equal(-1, mix.SetValue(1));
        Assert.Equal(10, mix.SetValue(1, 10));
        Assert.Equal(10, mix.Value);
        mix.Remove(4);
        // Without a given index a free one is taken and returned; 4 has just been freed, so it is
        // used again.
        Assert.Equal(4, mix.SetValue(1));
        mix.Dispose();
    }

    /// <summary>
    /// A request covers the mask when its key has all bits of it: 0b001 is covered by 0b001 and
    /// 0b011, both of weight 5. For 0b110 none qualifies, not even 0b100 with the greatest weight,
    /// 9, so the default power 0 comes back.
    /// </summary>
    [Theory]
    [InlineData(0b001u, 1)]    // of equal weight the first one asked for
    [InlineData(0b010u, 9)]    // the weightiest
    [InlineData(0b110u, 0)]    // no request covers all of it
    public void The_weightiest_outline_that_covers_the_mask_is_shown(uint mask, float power)
    {
        var outline = new ModelOutlineComponent { RenderMaskDataDict = SimpleDictionary<uint, ZMixItem<ModelOutlineData>>.Rent() };
        foreach (var (key, value, weight) in ((uint, float, int)[])[(0b001, 1, 5), (0b011, 2, 5), (0b010, 9, 6), (0b100, 3, 9)])
        {
            var mix = new ZMixItem<ModelOutlineData>(EMixOperator.MaxWeight);
            mix.SetValue(new() { Power = value, Weight = weight, IsInit = true }, weight: weight);
            outline.RenderMaskDataDict.Add(key, mix);
        }
        Assert.Equal(power, outline.GetData(mask).Power);
        outline.Dispose();
        Assert.Null(outline.RenderMaskDataDict);
        Assert.False(outline.GetData(mask).IsInit);
    }

    [Fact]
    public void Attachments_compare_exactly()
    {
        var free = new ModelParentData { TransName = "Root_J", LocalScale = float.NaN };
        // NaN counts as equal to NaN, and the names compare by content, since the second is
        // another string object.
        Assert.Equal(free, free with { TransName = new string("Root_J".AsSpan()) });
        Assert.NotEqual(free, free with { LocalPos = new(1e-7f, 0, 0) });
    }
}
