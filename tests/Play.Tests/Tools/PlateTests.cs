/*
 * Checks which elements the plate above a character or thing carries. Most of it drives
 * HudTestPlayer, which shows plates by number without a real entity, and looks the result up in
 * HudTitleRender. The last test asks the same renderer about a real monster on a stage.
 */
using Orvex;
using Orvex.Hud;
using Orvex.Hud.Test;
using VeltEngine;
using static Orvex.EHudTitleType;

namespace Play.Tests.Tools;

/// <summary>Plates that developers try without anybody below them.</summary>
[Collection(nameof(RunningGame))]
public sealed class PlateTests : IDisposable
{
    /// <summary>
    /// The id under which the plate of the test player is found in the renderer.
    /// </summary>
    const long Plate = 11;

    readonly Scenode node = new("plate");
    readonly HudTestPlayer player;

    public PlateTests()
    {
        player = node.AddComponent<HudTestPlayer>();
        (player.npcId, player.monsterId, player.collectId) = (1, 4, 1);
    }

    public void Dispose() => VeltObject.DestroyImmediate(node);

    public static TheoryData<int, EHudTitleType[]> Kinds => new()
    {
        { 0, [ENPCTitle, ENPCName] },
        { 1, [EEntityProgress, EUnBreak, EInitiativeMonsterBlood, EDangerClassTag, EInitiativeMonsterName] },
        { 2, [ETeamBlood, EPlayerName, ECharTitle] },
        { 3, [ESceneObjectName, ESceneObjectBlood] },
        { 4, [EPassivityMonsterBlood] },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Each_kind_has_its_own_elements(int kind, EHudTitleType[] expected)
    {
        player.ShowHudType(kind);
        var title = HudTitleRender.Instance.Get(Plate)!;
        Assert.All(expected, type => Assert.True(title.ContainsTitle(type), type.ToString()));
        // An unknown kind takes the elements away but keeps the plate, which goes only with the
        // reset.
        player.ShowHudType(99);
        Assert.DoesNotContain(expected, HudTitleRender.Instance.Get(Plate)!.ContainsTitle);
        player.ResetHudEntity();
        Assert.Null(HudTitleRender.Instance.Get(Plate));
    }

    [Fact]
    public void Monsters_of_the_game_keep_to_themselves_how_dangerous_they_are()
    {
        const int fox = 2;
        using var stage = new Stage().Player().Monster(fox);
        // Either name will do, as it proves that the plate is built. Only then does the missing
        // tag mean anything.
        stage.Until(() => Shows(EInitiativeMonsterName) || Shows(EPassivityMonsterName));
        Assert.False(Shows(EDangerClassTag));

        // A plate that does not exist yet counts as not showing, so this can be polled from the
        // start.
        bool Shows(EHudTitleType type) => HudTitleRender.Instance.Get(stage.Others[0].Uuid)?.ContainsTitle(type) == true;
    }
}
