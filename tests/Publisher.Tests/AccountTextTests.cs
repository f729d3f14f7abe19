/*
 * Runs the publisher library's small text helpers on plain values, without an engine, a server or
 * state kept between tests. A theory row is one call and its expected answer, covering account
 * input, runs of days, membership benefits, system names and edition settings. Rows that differ by
 * little mark where a rule turns, so a changed rule fails on a named value.
 */
using System.Text.Json.Nodes;
using COM.Corvane.PC;

namespace Publisher.Tests;

public sealed class AccountTextTests
{
    /// <summary>
    /// Seven characters are too few, eight can pass and 31 are too many. Underscores are allowed,
    /// but eight of them alone fail; null gives false rather than an exception.
    /// </summary>
    [Theory]
    [InlineData("abcdefgh", false)]
    [InlineData("12345678", false)]
    [InlineData("________", false)]
    [InlineData("abcd1234", true)]
    [InlineData("ab_d_123", true)]
    [InlineData("abcd 1234", false)]
    [InlineData("a123456", false)]
    [InlineData("a123456789012345678901234567890", false)]
    [InlineData(null, false)]
    public void Passwords_mix_letters_and_digits(string? password, bool isGood) => Assert.Equal(isGood, CorvaneStringUtil.IsPassword(password));

    [Theory]
    [InlineData("123456", true)]
    [InlineData("12345a", false)]
    [InlineData(" 12345", false)]
    [InlineData("1234567", false)]
    public void Codes_have_six_digits(string code, bool isGood) => Assert.Equal(isGood, CorvaneStringUtil.IsVerifyCode(code));

    [Fact]
    public void Addresses_have_a_name_and_a_place()
    {
        Assert.True(CorvaneStringUtil.IsEmail("mira@example.com"));
        Assert.False(CorvaneStringUtil.IsEmail("mira.example.com"));
        // 243 letters and the 12 characters after them make 255, refused for length although the
        // form is right.
        Assert.False(CorvaneStringUtil.IsEmail(new string('a', 243) + "@example.com"));
    }

    /// <summary>
    /// 2026 is no leap year, so 28 February and 1 March are neighbours.
    /// </summary>
    [Theory]
    [InlineData(2, "2026-02-28,2026-03-01", true)]
    [InlineData(3, "2026-01-01,2026-02-28,2026-03-01", false)]
    [InlineData(2, "2026-03-01", false)]
    [InlineData(2, "2026-03-01,soon", false)]
    public void Days_in_a_row_follow_each_other(int days, string dates, bool expected) => Assert.Equal(expected, CorvaneStringUtil.IsContinueDay(days, dates.Split(',')));

    /// <summary>
    /// Level 2 is what remains when the list is empty or the value is no list at all.
    /// </summary>
    [Theory]
    [InlineData("""["FanPack", "Premium"]""", 4)]
    [InlineData("""["cr_premium"]""", 3)]
    [InlineData("[]", 2)]
    [InlineData("5", 2)]
    public void The_best_membership_counts(string benefits, int level) =>
        Assert.Equal(level, CorvaneHttp.Membership(new JsonObject { ["benefits"] = JsonNode.Parse(benefits) }).Level);

    [Theory]
    [InlineData("Windows 10  (10.0.19045) 64bit", "10-10.0.19045-64")]
    [InlineData("Mac OS X 14.2.1", "--14.2.1")]
    [InlineData("Plan", "")]
    public void Systems_are_told_by_their_version(string system, string expected) => Assert.Equal(expected, AppsflyerModule.TrimDeviceOsVer(system));

    [Theory]
    [InlineData(""" "afAppId_PC": "a" """, true)]
    [InlineData(""" "afAppId_PC": "a", "afAppId_Epic": "b" """, false)]
    [InlineData("", false)]
    [InlineData(""" "afAppId_Epic": "a", "epicProductName": "b" """, false)]
    public void An_edition_has_all_that_it_needs_and_one_store(string more, bool isWhole)
    {
        // Without this switch the empty case would end in a stray comma and fail as bad JSON, not
        // for its lack of a store.
        var comma = more == "" ? "" : ",";
        Assert.Equal(isWhole, CorvaneInitParam.Load($$"""{ "appKey": "a", "appChannelKey": "b", "appChannelSecret": "c", "appChannelId": "d", "appsflyerKey": "e"{{comma}} {{more}} }""") != null);
    }
}
