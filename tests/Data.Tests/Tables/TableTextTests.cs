/*
 * Pins down how TableUtil turns cell text into numbers, switches, durations, arrays and vectors,
 * and numbers and curves into export text; malformed input gives a default value instead of an
 * exception.
 */
using Orvex;

namespace Data.Tests;

public class TableTextTests
{
    [Theory]
    [InlineData("1,234", 1234)]
    [InlineData(" 7 ", 7)]
    [InlineData("12a", 0)]
    [InlineData("99999999999", 0)]
    [InlineData(null, 0)]
    public void Whole_numbers(string? text, int expected) => Assert.Equal(expected, TableUtil.Str2int(text));

    [Theory]
    [InlineData("TRUE", true)]
    [InlineData("2", true)]
    [InlineData("0", false)]
    [InlineData("-3", false)]
    [InlineData("yes", false)]
    public void Switches(string text, bool expected) => Assert.Equal(expected, TableUtil.Str2bool(text));

    /// <summary>
    /// Each number counts with the unit after it, and one without a unit is seconds: 1d2h30m is
    /// 86400 + 7200 + 1800 = 95400. A dot merely separates, so 1.5h is 1 second plus 5 hours,
    /// 18001. In 2ms the s has no number and adds nothing to the 120.
    /// </summary>
    [Theory]
    [InlineData("1d2h30m", 95400)]
    [InlineData("90", 90)]
    [InlineData("1H 30M", 5400)]
    [InlineData("2ms", 120)]
    [InlineData("1.5h", 18001)]
    [InlineData("abc", 0)]
    public void Durations(string text, int expected) => Assert.Equal(expected, TableUtil.Str2TimeSpan(text));

    [Fact]
    public void Arrays_and_tables()
    {
        Assert.Equal(["a", "b", ""], TableUtil.Str2String_array("a=b="));
        Assert.Equal([1000.5f, 1000, 0], TableUtil.Str2number_array("1,000.5;1e3;", ";"));
        // The second row is one cell short and is filled up with 0, as a rectangular array has no
        // gaps.
        Assert.Equal(new[,] { { 1, 2 }, { 3, 0 } }, TableUtil.Str2int_table("1=2|3"));
        Assert.Empty(TableUtil.Str2String_table(""));
        // Parts beyond the third are dropped silently, whereas too few parts are logged and give
        // the default vector.
        Assert.Equal(new(1, 2, 3), TableUtil.Str2vector3("1=2=3=4"));
        Assert.Equal(["Str2vector2 error 3"], LoggedErrors.During(() => Assert.Equal(default, TableUtil.Str2vector2("3"))));
    }

    [Theory]
    [InlineData(2.5f, "2.5")]
    [InlineData(3, "3")]
    [InlineData(0, "0")]
    [InlineData(-0.12345f, "-0.1235")]
    [InlineData(100, "100")]
    public void Exported_numbers(float value, string expected) => Assert.Equal(expected, TableUtil.ToExportStr(value));

    [Fact]
    public void Exported_curve() => Assert.Equal("0.5=1=0=2=0=0",
        TableUtil.ToNumberTableString(new(new VeltEngine.Keyframe { Time = 0.5f, Value = -1, OutTangent = 2 })));
}
