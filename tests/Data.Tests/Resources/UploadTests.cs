using System.Net;
using System.Security.Cryptography;
using System.Text;
using Orvex.ZGame;
using VeltEngine;

namespace Data.Tests;

[Collection(nameof(TableFiles))]   // there is one engine in the process
public sealed class UploadTests : IDisposable
{
    const string Secret = "a secret", Token = "passing/token==", Region = "north-1";

    readonly Dictionary<string, byte[]> stored = [];
    readonly LocalServer server;
    readonly string endpoint = ObjectStorage.Endpoint;

    public UploadTests()
    {
        server = new(Answer);
        ObjectStorage.Endpoint = server.Address + "{0}";
    }

    public void Dispose()
    {
        ObjectStorage.Endpoint = endpoint;
        server.Dispose();
    }

    /// <summary>Refuses what an object storage refuses: wrong digest, unknown token, old requests, and signatures that it cannot repeat.</summary>
    void Answer(HttpListenerContext context)
    {
        var request = context.Request;
        using var body = new MemoryStream();
        request.InputStream.CopyTo(body);
        string Header(string name) => request.Headers[name] ?? "";
        var parts = Header("Authorization").Split(' ', 2)[1].Split(',').Select(part => part.Split('=', 2)).ToDictionary(part => part[0].Trim(), part => part[1]);
        var credential = parts["Credential"].Split('/');
        var time = DateTime.ParseExact(Header("x-amz-date"), "yyyyMMddTHHmmssZ", null).ToLocalTime();
        byte[] key = [.. "AWS4"u8, .. Encoding.UTF8.GetBytes(Secret)];
        foreach (var step in credential[1..])
            key = HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(step));
        var canonical = new StringBuilder($"{request.HttpMethod}\n{request.RawUrl}\n\n");
        foreach (var name in parts["SignedHeaders"].Split(';'))
            canonical.Append($"{name}:{Header(name).Trim()}\n");
        canonical.Append($"\n{parts["SignedHeaders"]}\n{Header("x-amz-content-sha256")}");
        var toSign = $"AWS4-HMAC-SHA256\n{Header("x-amz-date")}\n{string.Join('/', credential[1..])}\n{Digest(Encoding.UTF8.GetBytes(canonical.ToString()))}";
        var isValid = request.HttpMethod == "PUT"
            && Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(toSign))) == parts["Signature"]
            && parts["SignedHeaders"] == "host;x-amz-content-sha256;x-amz-date;x-amz-security-token"
            && credential[0] == "id" && credential[2] == Region && Header("x-amz-security-token") == Token
            && Math.Abs((DateTime.Now - time).TotalMinutes) < 15 && Digest(body.ToArray()) == Header("x-amz-content-sha256");
        if (isValid)
            lock (stored)
                stored[Uri.UnescapeDataString(request.RawUrl!)] = body.ToArray();
        else
            context.Response.StatusCode = 403;
    }

    static string Digest(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    static UploadParm To(string key, string secret, List<string> log) => new()
    {
        TmpSecretId = "id", TmpSecretKey = secret, TmpToken = Token, Region = Region, Bucket = "photos", SaveKey = key,
        CallBackFunc = isStored => log.Add($"{key} {isStored}"),
    };

    [Fact]
    public void Each_picture_reports_to_its_own_owner()
    {
        var log = new List<string>();
        UploadMgr.Instance.UploadPicture(EUploadPlatform.None, To("not there", Secret, log), [1]);
        UploadMgr.Instance.UploadPicture(EUploadPlatform.Stovr, To("player 1/a+b~脸.png", Secret, log), [1, 2, 3]);
        UploadMgr.Instance.UploadPicture(EUploadPlatform.Stovr, To("wrong", "another secret", log), [4]);
        LocalServer.StepUntil(() => log.Count == 2);
        Assert.Equal(["player 1/a+b~脸.png True", "wrong False"], log.Order());
        Assert.Equal([1, 2, 3], Assert.Single(stored, pair => pair.Key == "/photos/player 1/a+b~脸.png").Value);
    }

    [Fact]
    public void An_upload_that_cannot_start_reports_too()
    {
        var log = new List<string>();
        ObjectStorage.Endpoint = "nowhere";
        UploadMgr.Instance.UploadPicture(EUploadPlatform.Stovr, To("a", Secret, log), [1]);
        LocalServer.StepUntil(() => log.Count == 1);
        Assert.Equal(["a False"], log);
    }

    [Fact]
    public void A_file_tells_its_caller()
    {
        var file = Path.Combine(Application.PersistentDataPath, "log.txt");
        File.WriteAllText(file, "text");
        var request = StovrXmlRequest.Rent();
        request.InitStovrXml(To("log", Secret, []));
        Assert.False(LocalServer.Result(StovrMgr.Instance.TransferUploadFile(request, file + "x")).IsSuccess);
        Assert.True(LocalServer.Result(StovrMgr.Instance.TransferUploadFile(request, file)).IsSuccess);
        Assert.Equal("text"u8, stored["/photos/log"]);
        request.InitStovrXml(To("log", "another secret", []));
        Assert.Throws<StovrServerException>(() => LocalServer.Result(StovrMgr.Instance.TransferUploadFile(request, file)));
        request.Recycle();
    }

    /// <summary>The example that the protocol's documentation gives.</summary>
    [Fact]
    public void A_signature_is_that_of_the_published_example()
    {
        var signature = new StorageSignature("AKIAIOSFODNN7EXAMPLE", "wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY", "", "us-east-1", new DateTime(2013, 5, 24));
        var headers = signature.HeadersOf("PUT", new Uri("https://examplebucket.s3.amazonaws.com" + StorageSignature.PathOf("test$file.text")),
            "Welcome to Amazon S3."u8, ("date", "Fri, 24 May 2013 00:00:00 GMT"), ("x-amz-storage-class", "REDUCED_REDUNDANCY"));
        Assert.EndsWith("Signature=98ad721746da40c64f1a55b78f14c238d841ea1380cd77a1b5971af0ece108bd", headers["Authorization"]);
    }
}
