/*
 * Tests how a publisher's account reaches scripts: its type as a number, its other ways to sign in
 * as text, and the sign-in event as a Lua table. The first two need only an account object, the
 * last a scripted system.
 */
using Halvor.Plugins;
using Halvor.Plugins.Login;
using Orvex;
using Orvex.SDK;

namespace Client.Tests;

/// <summary>What scripts learn of the publisher's accounts.</summary>
[Collection(nameof(RunningGame))]
public sealed class SignInTests
{
    [Theory]
    [InlineData(0, AccountType.CorvaneVisitor)]
    [InlineData(5, AccountType.CorvaneCr)]
    [InlineData(10, AccountType.CorvaneCorvane)]
    [InlineData(3, AccountType.Error)]
    [InlineData(99, AccountType.Error)]
    [InlineData(-1, AccountType.Error)]
    public void Ways_to_sign_in_have_numbers_of_their_own_for_scripts(int way, AccountType expected) =>
        Assert.Equal(expected, new CorvaneAccount(new() { currentLoginType = way }).AccountType);

    /// <summary>
    /// The account's own number 10 comes first, then the bound ways, joined by equals signs. With
    /// none bound the answer is null, not a lone 10.
    /// </summary>
    [Theory]
    [InlineData("2,5", "10=2=5")]
    [InlineData("10", "10=0=1=10")]   // numbers count wherever they are
    [InlineData("", null)]
    [InlineData(null, null)]
    public void An_account_tells_the_other_ways_into_it(string? bound, string? expected)
    {
        var account = new CorvaneAccount(new() { accountType = CorvaneAccountType.CorvaneAccount, boundProviders = bound });
        Assert.Equal(expected, account.GetExtInfo("BoundProviders"));
        Assert.Null(account.GetExtInfo("ChannelInfo"));
    }

    [Fact]
    public void Scripts_get_the_account_as_a_table_and_the_log_no_token()
    {
        using var game = new ScriptedSystems();
        // Replaces the Lua receiver by one that joins the fields into a global, which can be read
        // back afterwards.
        ScriptedSystems.Eval("LuaBridge.SendLuaEvent = function(name, t) result = name .. t.ErrorCode .. t.OpenID .. t.Token .. t.OS .. table.concat(t.BoundProviders, '+') end");
        ZLogin.SendEventToLua("ON_LOGIN", 0, "", "me", "secret", 0, 1, 2, 3, "a==b");
        // The empty entry in "a==b" must survive as one of three, hence "a++b".
        Assert.Equal("ON_LOGIN0mesecret1a++b", ScriptedSystems.Eval("return result"));
        Assert.DoesNotContain("secret", new LoginEventArgs(false, 0, "", new CorvaneAccount(new() { userId = "me", accountToken = "secret" })).ToString());
    }
}
