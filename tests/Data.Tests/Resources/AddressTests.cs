/*
 * Checks the text type behind resource addresses: building from pieces, hashing, empty addresses,
 * replacing and the greatest length. Addresses with equal text must have equal hashes however they
 * were made, since assets are looked up by hash.
 */
using Cysharp.Text;
using ZResource;

namespace Data.Tests;

public class AddressTests
{
    [Fact]
    public void An_address_built_from_pieces_equals_the_text()
    {
        ZResAddress address = "ui/";
        address.Append("item".AsSpan());
        address.Append('_');
        address.Append(-12);
        Assert.Equal("ui/item_-12", address.ToString());
        Assert.Equal(new ZResAddress("ui/item_-12").Hash128, address.Hash128);
        Assert.Equal(ResourceManager.GetAddressRealHash("ui/item_-12"), ResourceManager.GetAddressRealHash(address));

        using var builder = ZString.CreateStringBuilder();
        builder.Append("ui/item_-12");
        Assert.Equal(address.Hash128, ((ZResAddress)builder).Hash128);
    }

    [Fact]
    public void An_empty_address_has_no_hash()
    {
        foreach (var address in new ZResAddress[] { default, "", (string?)null, new(default(ReadOnlySpan<char>)) })
        {
            Assert.True(address.IsEmpty);
            // All forms of empty give the default hash and the number 0, so neither can serve to
            // find an asset.
            Assert.Equal((default, 0u), (address.Hash128, ResourceManager.GetAddressRealHash(address)));
        }
    }

    /// <summary>
    /// Matches do not overlap: in "aaa" the first two letters become "b" and the third stays. An
    /// empty search text changes nothing.
    /// </summary>
    [Theory]
    [InlineData("abcab", "ab", "x", "xcx")]
    [InlineData("aaa", "aa", "b", "ba")]
    [InlineData("abc", "", "x", "abc")]
    [InlineData("abc", "d", "x", "abc")]
    public void Replacing_goes_from_left_to_right(string text, string old, string with, string expected) =>
        Assert.Equal(expected, new ZResAddress(text).Replace(old, with).ToString());

    [Fact]
    public void Text_grows_up_to_its_limit()
    {
        var text = new ZNativeTempString();
        text.Append('a');
        Assert.Equal(62, text.Capacity);
        // One and 32764 characters make 32765, the most that fits; the next one throws and must
        // leave the text as it was.
        text.Append(new string('b', 32764));
        Assert.Throws<OverflowException>(() => text.Append('c'));
        Assert.Equal("a" + new string('b', 32764), text.ToString());
    }
}
