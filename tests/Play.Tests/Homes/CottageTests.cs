using Halvor;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using VeltEngine;
using ZResource;

namespace Play.Tests.Homes;

[Collection(nameof(RunningGame))]
public sealed class CottageTests
{
    const int Table = 505, Chair = 506, Stool = 507;

    [Fact]
    public void Walls_give_way_and_what_stands_in_somebody_is_not_kept()
    {
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina", Estate.Rooms);
        estate.House.Add(Table, 98, 10, 100);
        estate.House.Add(Chair, 98, 10, 98.4f);
        estate.House.Add(Stool, 99.6f, 10, 99.5f);
        world.Until(() => Estate.Pieces.Length == 3 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        Assert.All(Estate.Pieces, piece =>
        {
            var drawn = ((ModelGoComp)piece.Model!.ModelGoComp!).UGo!.GetComponentInChildren<Renderer>()!.Bounds.Size;
            var data = ModelTableBase.Rows[piece.BaseId].GoData;
            Assert.True(Vector3.Distance(drawn, new(data[1], data[2], data[0])) < 0.1f, $"{piece.BaseId} {drawn}");
        });
        estate.Begin();
        // Those between the eye and the rooms.
        world.Until(() => Walls.Any(wall => wall.Enabled) && Walls.Any(wall => !wall.Enabled));

        // One circle lies round the group, another round all that is chosen.
        Array.ForEach(Estate.Pieces, piece => piece.SetGroupId(7));
        Estate.Service.SelectEntities([.. Estate.Pieces.Select(piece => piece.Uuid)]);
        world.Until(() => Circles is [var group, var all] && group == all);
        Estate.Service.CancelSelectEntities();
        Array.ForEach(Estate.Pieces, piece => piece.SetGroupId(0));

        Estate.Service.SelectEntities([.. Estate.Pieces.Select(piece => piece.Uuid)]);
        Scripts.Run($"Z.UIMgr.open.home_editor:Choose({{ {string.Join(", ", Estate.Pieces.Select(piece => piece.Uuid))} }})");
        Estate.Do("Copy");
        world.Until(() => Estate.Pieces.Length == 6 && Estate.Chosen == 3 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        var copies = Estate.Pieces.Where(piece => piece.GetServerUuid() == 0).ToArray();
        var first = copies[0];
        var original = Estate.Pieces.Single(piece => piece.BaseId == first.BaseId && piece != first);
        Move(Walker.Place - first.GetPreviewPosition());
        Assert.True(Estate.Service.IsModelColliding(first.Uuid));
        Estate.Do("Save");
        Assert.Equal((3, 3), (estate.House.Pieces.Count, Estate.Chosen));
        Move(original.GetPreviewPosition() + new Vector3(3.5f, 0, 2.4f) - first.GetPreviewPosition());
        Estate.Do("Save");
        world.Until(() => estate.House.Pieces.Count == 6);
        estate.End();
        world.Until(() => Walls.All(wall => wall.Enabled));

        void Move(Vector3 way)
        {
            Estate.Service.GetDragControllerPosition(out var x, out var y, out var z);
            estate.Drag(new Vector3(x, y, z) + way);
        }
    }

    static (Vector3, Vector3)[] Circles =>
    [
        .. ZEffectManager.Instance.EffectDict!.Keys.Select(uid => ZEffectManager.Instance.GetEffectContext(uid)).OfType<EffectContext>()
            .Where(effect => effect.Addr == ResourceManager.GetAddressRealHash("effect/common_new/env/guide/p_fx_yujing_shanxing")).Select(effect => (effect.Position, effect.Scale)),
    ];

    static IEnumerable<Renderer> Walls =>
        VeltObject.FindAll<HouseRenderComponent>().Where(part => part.Scenode.Name.StartsWith("wall")).Select(part => part.GetComponentInChildren<Renderer>()!);
}
