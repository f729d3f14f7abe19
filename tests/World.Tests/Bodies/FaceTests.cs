using Engine.Tests;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Bodies;

public class FaceTests
{
    [Fact]
    public void Faces_are_made_of_parts_and_paint() => BodyStage.Run(stage =>
    {
        for (var i = 0; i < 4; i++)
            stage.Hold(stage.Add(1 + i, new(0.26f * (i - 1.5f), 0, 0), 12 * (i - 1.5f)), "skeleton/idle", 0);
        stage.Camera.FieldOfView = 9;
        stage.Camera.Transform.Position = new Vector3(0, 1.565f, 3.2f);
        for (var i = 0; i < 40; i++)
            stage.Step();
        StoredPicture.Check("faces", stage.Camera.Target!);
    });
}
