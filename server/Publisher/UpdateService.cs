using System.Security.Cryptography;
using System.Text.Json.Nodes;
using VeltEngine.Files;

namespace VexorServer.Publisher;

/// <summary>Offers scripts that replace those of the installed client, in a list that it signs.</summary>
sealed class UpdateService
{
    const string ListName = "resources.meta3";

    readonly Dictionary<string, byte[]> files = [];

    /// <param name="folder">Its "lua" has scripts by the names that they have in the content.</param>
    public UpdateService(WebService web, string folder, string privateKey)
    {
        var scripts = Path.Combine(folder, "lua");
        foreach (var file in Directory.GetFiles(scripts, "*.lua", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.ChangeExtension(Path.GetRelativePath(scripts, file), null).Replace('\\', '/');
            files[$"Patch/{NameHash.Of(name)}.bytes"] = File.ReadAllBytes(file);
        }
        using var build = typeof(UpdateService).Assembly.GetManifestResourceStream("build.json")!;
        var version = JsonNode.Parse(build)!["Version"]!;
        var program = $"{version["Major"]}.{version["Minor"]}.{version["Patch"]}";
        using var key = RSA.Create();
        key.ImportFromPem(privateKey);
        files[ListName] = ResourceList.Write(program, (int)version["BuildNumber"]!, program + ".1", new Dictionary<string, byte[]>(files), key);
        // Behind the service's name comes the client's channel, of which there is one here.
        web.Get("/updates/resources/", Send);
    }

    WebAnswer Send(WebRequest request) =>
        request.Path.Split('/', 5) is [.., var name] && files.TryGetValue(name, out var content) ? WebAnswer.Part(content, request) : WebAnswer.Refuse(404);
}
