/*
 * Checks that a change of a toy's state makes ToyService show the matching picture on the toy's
 * material, or log an error when the table entry does not fit. The constructor loads both tables
 * before it asks for the service; the test then writes the state and compares material calls and
 * log.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Ecs.Tests;

public sealed class ToyTests : IDisposable
{
    readonly World world = new(builder =>
    {
        builder.RegisterPureEntityType<Toy>();
        builder.Register(typeof(ToyService), VeltEngine.Container.Lifetime.Singleton);
    });

    public ToyTests()
    {
        new TableFiles().Add("ToyObjectTable", """[{ "Id": 1, "ToyId": 10 }, { "Id": 2, "ToyId": 20 }, { "Id": 3, "ToyId": 30 }]""").Add("ToyTable", """
            [
                { "Id": 10, "ToyType": 1, "AlbumPhotoSize": [3, 2], "AlbumPhotoNum": 5 },
                { "Id": 20, "ToyType": 2, "AlbumPhotoSize": [3, 2], "AlbumPhotoNum": 5 },
                { "Id": 30, "ToyType": 1, "AlbumPhotoSize": [3], "AlbumPhotoNum": 5 },
            ]
            """);
        ZAllTable.InitTable<int, ToyObjectTableBase>();
        ZAllTable.InitTable<int, ToyTableBase>();
        // The result is not kept: the service has to exist and listen before a state is written.
        world.Get<ToyService>();
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// State 4 counts from 0 in a grid of 3 by 2: column 1 and row 1 give 1/3 and -1/2. With 5
    /// photos state 5 is out of range, toy 20 has another type, and toy 30 lacks the second size.
    /// </summary>
    [Theory]
    [InlineData(1, 4, "1 1 0.33 -0.5", "")]
    [InlineData(1, 5, "", "invalid toyState=5, photoNum=5, uuid=7, toyConfigId=10")]
    [InlineData(2, 4, "", "")]
    [InlineData(3, 4, "", "invalid AlbumPhotoSize, toyConfigId=30")]
    public void A_drawing_board_shows_the_picture_of_its_state(int baseId, int state, string picture, string error)
    {
        // The bare toy has no Materials; nothing is expected from it, not even an error.
        var (toy, bare) = (world.Create(new Toy { BaseId = baseId, Uuid = 7 }), world.Create(new Toy { BaseId = baseId }));
        toy.Materials = toy;
        var errors = LoggedErrors.During(() =>
        {
            foreach (var changed in (Toy[])[toy, bare])
            {
                using var writer = changed.PureComponents.Write<AttrToyStateComponent>(WriteNotify.Now);
                writer.Value.State = state;
            }
        });
        Assert.Equal(picture == "" ? [] : [$"{ZShaderParam.DrawPlaneUVOffset} {picture}"], toy.Look());
        Assert.Equal(error == "" ? [] : [error], errors);
    }
}
