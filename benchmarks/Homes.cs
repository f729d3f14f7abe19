using Ecs.Tests;
using Orvex.ZGame.Home;
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;

namespace Benchmarks;

static class Homes
{
    const int Pieces = 2000, Moving = 50, Frames = 500;

    /// <summary>What the systems keep of a piece, as fields of a class.</summary>
    sealed class Piece
    {
        public Vector3 Place, NextPlace, Preview, NextPreview;
        public Quaternion Turn, NextTurn, PreviewTurn, NextPreviewTurn;
        public bool IsMoved, IsTurned, IsPreviewMoved, IsPreviewTurned;
    }

    [Measure("home/poses")]
    public static Result Poses()
    {
        var heard = 0;
        using var world = new World(builder =>
        {
            builder.RegisterBroker<EntityPreviewMoveMessage>(new());
            builder.RegisterBroker<EntityPreviewRotateMessage>(new());
        }, typeof(MoveEntitySystem), typeof(PreviewMoveSystem), typeof(PreviewRotateSystem), typeof(RotateEntitySystem));
        using var moves = world.Get<ISubscriber<EntityPreviewMoveMessage>>().Subscribe(_ => heard++);
        using var turns = world.Get<ISubscriber<EntityPreviewRotateMessage>>().Subscribe(_ => heard++);
        ITickable[] systems = [.. world.Get<IEnumerable<ITickable>>()];
        var items = Enumerable.Range(0, Pieces).Select(_ => world.Create<HouseItemEnt>().PureComponents).ToArray();
        var plain = Enumerable.Range(0, Pieces).Select(_ => new Piece { NextPlace = Vector3.One, NextPreview = Vector3.One, NextTurn = Quaternion.Identity, NextPreviewTurn = Quaternion.Identity }).ToArray();
        Action<Vector3> hearPlace = _ => heard++;
        Action<Quaternion> hearTurn = _ => heard++;
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                for (var i = 0; i < Moving; i++)
                    (items[i].Get<PreviewMoveComponent>().IsDirty, items[i].Get<PreviewRotateComponent>().IsDirty) = (true, true);
                foreach (var system in systems)
                    system.Tick();
            }
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                for (var i = 0; i < Moving; i++)
                    (plain[i].IsPreviewMoved, plain[i].IsPreviewTurned) = (true, true);
                foreach (var piece in plain)
                    if (piece.IsMoved)
                        (piece.Place, piece.IsMoved) = (piece.NextPlace, false);
                foreach (var piece in plain)
                    if (piece.IsPreviewMoved)
                    {
                        (piece.Preview, piece.IsPreviewMoved) = (piece.NextPreview, false);
                        hearPlace(piece.Preview);
                    }
                foreach (var piece in plain)
                    if (piece.IsPreviewTurned)
                    {
                        (piece.PreviewTurn, piece.IsPreviewTurned) = (piece.NextPreviewTurn, false);
                        hearTurn(piece.PreviewTurn);
                    }
                foreach (var piece in plain)
                    if (piece.IsTurned)
                        (piece.Turn, piece.IsTurned) = (piece.NextTurn, false);
            }
        }, Frames * Pieces);
    }
}
