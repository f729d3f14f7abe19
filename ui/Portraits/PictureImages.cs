namespace Orvex.ZUi;

static class PictureImages
{
    /// <summary>An image that shows something drawn for it shows nothing any more.</summary>
    public static void EndPicture(this ZRawImage? image)
    {
        if (image is null || !image || image.Texture is null)
            return;
        if (image.Texture is RenderTexture picture)
            ZModel2RT.Instance.Remove(picture);
        image.Texture = null;
    }
}
