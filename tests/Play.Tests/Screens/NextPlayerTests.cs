/*
 * Signs one player in, lets her leave traces, signs her out and signs another in to the same local
 * world, to see what is gone. One test follows quest marks and chat lines, the other a seat, an
 * open bag, the place and the language. What is read lives in singletons and in Lua's Z.UIMgr,
 * which outlast a player. The helpers SignIn and OpenChat wait for the scene and the first lines,
 * so nothing is read half built.
 */
extern alias server;

using Orvex;
using Orvex.Utility.Localization;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class NextPlayerTests : IDisposable
{
    /// <summary>
    /// Notes is how many lines a chat has before anybody writes; Trunk and Sit name the seat and
    /// the way to use it.
    /// </summary>
    const int Elder = 2, Notes = 2, Trunk = 101001, Sit = 3;

    readonly LocalWorld world = new();

    /// <summary>
    /// Zero for a closed chat as well as for one without rows yet, which lets OpenChat wait for
    /// more than zero.
    /// </summary>
    static int Lines => Eval<int>("return Z.UIMgr.open.chat and Z.UIMgr.open.chat.rows and #Z.UIMgr.open.chat.rows.items or 0");
    static bool HasBag => Eval<bool>("return Z.UIMgr.open.bag ~= nil");

    public void Dispose() => world.Dispose();

    [Fact]
    public void Who_signs_in_next_finds_nothing_of_the_last_one()
    {
        SignIn("maya");
        // The mark has to be there first, or finding none after signing out would prove nothing.
        world.Until(() => QuestMgr.Instance.GetNpcQuestTalkState(Elder) == ENpcQuestTalkState.Have);
        OpenChat();
        Run("local chat = Z.UIMgr.open.chat chat.ui.input_text.text = 'hello' chat:Send()");
        world.Until(() => Lines == Notes + 1);
        world.SignOut();
        // Read before anybody else signs in, so signing out itself must have cleared it.
        Assert.Equal((ENpcQuestTalkState.None, ""), (QuestMgr.Instance.GetNpcQuestTalkState(Elder), QuestMgr.Instance.GetNpcQuestIconByNpcId(Elder)));
        SignIn("tom");
        // Gives a late line of the last player time to show up and be counted.
        new Walker(world).Pass(1.5f);
        OpenChat();
        // Two lines again, not the three that were there after the message.
        Assert.Equal(Notes, Lines);
    }

    /// <summary>The language is the machine's: it stays.</summary>
    [Fact]
    public void A_seat_and_an_open_bag_go_with_who_leaves()
    {
        var (languages, walker) = (LocalizationMgr.Instance, new Walker(world) { Reach = 1 });
        var old = languages.GetCurrentLanguage();
        var maya = SignIn("maya");
        var home = Walker.Place;
        languages.SetLanguage((int)LanguageType.ja, true);
        try
        {
            maya.Teleport(new(899, 33, 719, 0));
            // Being near isn't enough: the walk starts only when no scene is switching and the
            // character is back in its default state.
            world.StepUntil(() => (Walker.Place - new Vector3(899, 33, 719)).Length < 3 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
            walker.GoTo(901.4f, 716.6f);
            var trunk = ZEntity.EntIdToUuid(EEntityType.EntStaticObject, Trunk);
            world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(trunk, Sit));
            walker.Tap(KeyCode.F);
            world.Until(() => Walker.Character.GetInteractSitStage() == EInteractSitStage.ELoop);
            Run("Z.UIMgr:Open('bag')");
            world.Until(() => HasBag);
            // Both waits above have ended, so she leaves while she sits and while the bag is open.
            world.SignOut();

            SignIn("tom");
            walker.Pass(1);
            Assert.Equal((false, EActorState.ActorStateDefault), (HasBag, Walker.State));
            Assert.NotEqual(EInteractSitStage.ELoop, Walker.Character.GetInteractSitStage());
            // Home is where the first player came in, far from the seat, so this also shows that
            // her last place wasn't kept.
            Assert.InRange((Walker.Place - home).Length, 0, 3);
            Assert.Equal((int)LanguageType.ja, languages.GetCurrentLanguage());
        }
        finally
        {
            // The language belongs to the whole game and would otherwise stay changed for other
            // tests.
            languages.SetLanguage(old, true);
        }
    }

    void OpenChat()
    {
        Run("Z.UIMgr:Open('chat')");
        world.Until(() => Lines > 0);
    }

    /// <summary>
    /// Gives the server's player, which callers can teleport, once it is in the scene and the
    /// client has finished switching.
    /// </summary>
    server::VexorServer.World.Player SignIn(string name)
    {
        var player = world.SignIn(name);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return player;
    }
}
