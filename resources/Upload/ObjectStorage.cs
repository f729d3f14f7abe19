namespace Orvex.ZGame;

/// <summary>Stores objects with a service of the S3 protocol.</summary>
public sealed class ObjectStorage(string accessKey, string secretKey, string sessionToken, string region)
{
    const int TimeOut = 60;

    /// <summary>Address of a bucket: {0} is its name, {1} the region.</summary>
    public static string Endpoint { get; set; } = "https://{0}.s3.{1}.amazonaws.com";

    /// <exception cref="StovrServerException">The storage refused.</exception>
    /// <exception cref="IOException">There was no answer.</exception>
    public async VeltTask Put(string bucket, string key, byte[] content)
    {
        var url = new Uri(string.Format(Endpoint, bucket, region) + StorageSignature.PathOf(key));
        using var web = WebRequest.Put(url.AbsoluteUri, content, "application/octet-stream");
        web.Timeout = TimeOut;
        foreach (var (name, value) in new StorageSignature(accessKey, secretKey, sessionToken, region, DateTime.UtcNow).HeadersOf("PUT", url, content))
            web.SetHeader(name, value);
        await web.Send();
        if (web.Result == WebResult.ProtocolError)
            throw new StovrServerException($"{web.Error} {web.Text}");
        if (web.Result != WebResult.Success)
            throw new IOException(web.Error);
    }
}
