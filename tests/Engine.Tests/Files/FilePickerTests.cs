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

    [Fact]
    public void FilterWithoutPatternsIsRefused() => Assert.Throws<ArgumentException>(() => FilePicker.ParseFilter("Pictures|*.png|All"));
}
