using MemoryPack;
using VeltEngine;

namespace Engine.Tests.Content;

/// <summary>What a right checksum does not tell: the parts of an asset may contradict each other.</summary>
public sealed class DamagedAssetTests
{
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(2, 1, false)]    // a bone that the mesh lacks
    [InlineData(-1, 1, false)]
    [InlineData(1, 2, false)]    // fewer weights than vertices
    public void Every_vertex_follows_bones_that_exist(int bone, int vertices, bool isSound)
    {
        var bytes = MemoryPackSerializer.Serialize(new MeshData
        {
            Positions = new Vector3[vertices], BindPoses = new Matrix4x4[2], BoneWeights = [new() { Weight0 = 1, Bone3 = bone }],
        });
        Check<PreparedMesh>(() => new(bytes), isSound);
    }

    [Theory]
    [InlineData(2, 2, 1, true)]
    [InlineData(20_000, 15_000, 1, false)]
    [InlineData(65_536, 65_536, 1, false)]    // 0 when it is counted in 32 bits
    [InlineData(2, -2, 1, false)]
    [InlineData(2, 2, 0, false)]
    public void A_picture_is_no_larger_than_its_texels(int width, int height, int slices, bool isSound)
    {
        var bytes = new TextureData { Width = width, Height = height, Slices = slices, Texels = new byte[16] }.Write();
        Check<PreparedTexture>(() => new(bytes), isSound);
    }

    static void Check<T>(Func<T> read, bool isSound) where T : class
    {
        if (isSound)
            Assert.NotNull(read());
        else
            Assert.Throws<FormatException>(read);
    }
}
