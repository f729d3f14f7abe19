extern alias server;

using server::VexorServer.Fights;
using server::VexorServer.World;

namespace Play.Tests.Server;

[Collection(nameof(RunningGame))]
public sealed class PlayerNewsTests : IDisposable
{
    const int Wolf = 4;

    readonly Stage stage = new Stage(withServer: true).Player().Monster(Wolf);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_player_knows_his_enemies_as_long_as_he_has_them()
    {
        var (player, wolf) = (stage.Account!, stage.Others[0].Uuid);
        var enemy = (Fighter)player.Scene.Find(wolf)!;
        player.FightsWith(enemy, true);
        stage.Until(() => stage.Me.HateComp!.CheckIsHated(wolf));
        player.AddBuff(Fighter.Protected, 1, null);
        stage.Pass(0.5f);
        Assert.True(stage.Me.HateComp!.CheckIsHated(wolf));
        player.FightsWith(enemy, false);
        stage.Until(() => !stage.Me.HateComp!.CheckIsHated(wolf));
    }
}
