/*
 * Pins down how a filter text of names and patterns in turn, parted by bars, is split into pairs,
 * and how the Windows picker sets its options.
 */
using VeltEngine.Platform.Desktop;

namespace Engine.Tests.Files;

public sealed class FilePickerTests
{
    [Theory]
    [InlineData("", "")]
    [InlineData("Pictures|*.png;*.jpg", "Pictures:png;jpg")]
    [InlineData("Pictures|*.png|All|*.*", "Pictures:png,All:*")]
    [InlineData("All|", "All:*")]
    public void FilterIsPairs(string filter, string expected) =>
        Assert.Equal(expected, string.Join(',', FilePicker.ParseFilter(filter).Select(each => $"{each.Name}:{each.Endings}")));

    /// <summary>
    /// Three parts leave "All" without a partner. An empty pattern, as in "All|", is accepted and
    /// means any ending.
    /// </summary>
    [Fact]
    public void FilterWithoutPatternsIsRefused() => Assert.Throws<ArgumentException>(() => FilePicker.ParseFilter("Pictures|*.png|All"));

    /// <summary>
    /// Null and empty text give no pairs at all, while a lone bar gives one pair of empty texts.
    /// </summary>
    [Theory]
    [InlineData(null, null)]
    [InlineData("", null)]
    [InlineData("|", ":")]
    [InlineData("Pictures|*.png;*.jpg|All|*.*", "Pictures:*.png;*.jpg,All:*.*")]
    public void Windows_takes_patterns_as_they_are(string? filter, string? expected) =>
        Assert.Equal(expected, WindowsFilePicker.ParseFilter(filter) is { } pairs ? string.Join(',', pairs.Select(each => $"{each.pszName}:{each.pszSpec}")) : null);

    /// <summary>
    /// Forcing adds the bit 0x40 and keeps the others, so 0x820 becomes 0x860.
    /// </summary>
    [Theory]
    [InlineData(false, 0x1800, 0x1800)]
    [InlineData(true, 0x1800, 0x1840)]
    [InlineData(true, 0x820, 0x860)]
    public void Windows_can_be_kept_to_files(bool isForced, int options, int expected) =>
        Assert.Equal(expected, new WindowsFilePicker { ForceFileSystem = isForced }.SetOptions(options));
}
