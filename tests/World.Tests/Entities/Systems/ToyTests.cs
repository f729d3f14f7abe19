/*
 * Tests which part of an album picture a drawing board shows for its state. It needs no scene,
 * just two tables: BaseId leads to a ToyId, and that to the album's settings.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Orvex.ZGame.Pure;

namespace World.Tests;

public sealed class ToyTests
{
    /// <summary>
    /// State 4 is the last valid one of 5 photos, and the size of 3 by 2 reappears as 1/3 and -1/2.
    /// Another ToyType yields nothing and logs nothing, while a size with one number is an error.
    /// </summary>
    [Theory]
    [InlineData(1, 4, "1 1 0.33 -0.5", "")]
    [InlineData(1, 5, "", "invalid toyState=5, photoNum=5, uuid=7, toyConfigId=10")]
    [InlineData(2, 4, "", "")]
    [InlineData(3, 4, "", "invalid AlbumPhotoSize, toyConfigId=30")]
    public void A_drawing_board_shows_the_picture_of_its_state(int baseId, int state, string picture, string error)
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
        Vector4? found = null;
        var errors = LoggedErrors.During(() => found = ToyService.FindPicture(new ToyEnt { BaseId = baseId, Uuid = 7 }, state));
        Assert.Equal(picture, found is { } place ? $"{place.X} {place.Y} {place.Z:F2} {place.W}" : "");
        Assert.Equal(error == "" ? [] : [error], errors);
    }
}
