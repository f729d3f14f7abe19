using Engine.Tests;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Bodies;

[Collection(nameof(Data.Tests.TableFiles))]
public class BodyTests
{
    [Fact]
    public void Bodies_are_built_from_their_rows() => BodyStage.Run(stage =>
    {
        for (var id = 1; id <= 6; id++)
            stage.Add(id, new Vector3(id * 1.1f - 3.8f, 0, 0), id * 15 - 50);
        for (var i = 0; i < 5; i++)
            stage.Step();
        StoredPicture.Check("bodies", stage.Camera.Target!);
    });
}
