/*
 * Checks eating and speaking on a Village's player by calling Consume and Say directly. Time goes
 * by through village.Pass, so a pause ends when the test lets it. xUnit makes a new instance for
 * each case, so none inherits a wound, a pause or a missing apple from another.
 */
extern alias server;

using server::Zlife;

namespace Play.Tests.Server;

public sealed class LifeTests
{
    const int Apple = 1001, Spark = 1014, Swift = 1015, Sword = 1017, Bag = 1;

    readonly Village village = new();

    int Apples => (int)village.Player.Data.ItemPackage.Packages[Bag].Items[Apple].Count;

    [Fact]
    public void Food_heals_the_hungry_and_takes_its_time()
    {
        var (player, apples) = (village.Player, Apples);
        Assert.Equal(ConsumeResult.NotNeeded, player.Consume(Apple).Result);
        Assert.Equal(ConsumeResult.NotNeeded, player.Consume(Spark).Result);
        Assert.Equal(ConsumeResult.NotNow, player.Consume(Sword).Result);
        Assert.Equal(ConsumeResult.NothingLeft, player.Consume(1003).Result);
        // At full health the apple was NotNeeded, so he has to be hurt before the same apple can
        // be consumed.
        village.Strike(player, new(server::Zproto.EBehitType.BehitStiff, 0, 0, 0.1f, 0, 0), 500);
        village.Pass(0.5f);
        var health = player.Health;
        Assert.Equal(ConsumeResult.Consumed, player.Consume(Apple).Result);
        Assert.Equal((health + 100, apples - 1), (player.Health, Apples));
        var again = player.Consume(Apple);
        Assert.Equal((ConsumeResult.TooSoon, 5000), (again.Result, again.PauseMs));
        // The refusal named a pause of 5000 ms, so 5.1 seconds are just past it.
        village.Pass(5.1f);
        Assert.Equal(ConsumeResult.Consumed, player.Consume(Swift).Result);
        // Neither the refused apple nor Swift has taken one more.
        Assert.Equal(apples - 1, Apples);
    }

    /// <summary>
    /// Null stands for a line of 201 characters, which an attribute can't build.
    /// </summary>
    [Theory]
    [InlineData(SayResult.Said, "hello")]
    [InlineData(SayResult.NobodyThere, " \n ")]
    [InlineData(SayResult.TooLong, null)]
    public void A_line_has_an_end(SayResult expected, string? line) => Assert.Equal(expected, village.Player.Say(line ?? new string('a', 201)));

    [Fact]
    public void Nobody_talks_without_a_pause()
    {
        for (var i = 0; i < 5; i++)
            Assert.Equal(SayResult.Said, village.Player.Say("hello"));
        Assert.Equal(SayResult.TooOften, village.Player.Say("hello"));
        village.Pass(10.1f);
        Assert.Equal(SayResult.Said, village.Player.Say("hello"));
    }
}
