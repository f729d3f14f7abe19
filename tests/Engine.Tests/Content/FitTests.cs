using VeltContent.Sources;

namespace Engine.Tests.Content;

public class FitTests
{
    [Fact]
    public void Things_that_sit_alike_share_their_vectors()
    {
        var fits = new ModelAdapterConfigTranslation();
        Assert.Equal((2, "0"), Of(default, new(0, 90, 0), Vector3.One));
        // A centimetre each way, and a scale that is the same but for rounding.
        Assert.Equal((7, "1 0 1"), Of(new(0.01f, 0.01f, 0.01f), new(0, 90, 0), new(1.004f, 1, 1)));
        Assert.Equal((0, ""), Of(default, default, new(1.0000001f, 1, 1)));
        // As large as what is usual for others.
        Assert.Equal((6, "1 2"), Of(default, Vector3.One, default));
        Assert.Equal([new(0, 90, 0), Vector3.One, default], fits.VectorElements);

        (int, string) Of(Vector3 position, Vector3 rotation, Vector3 scale) => (fits.CalFlg(position, rotation, scale, out var places), string.Join(' ', places));
    }
}
