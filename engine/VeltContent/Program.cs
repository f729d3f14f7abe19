using VeltContent;

// Messages have the form that build tools show as errors of the file.
if (args is not ["build", var content, var output, .. var code] || code is not ([] or ["--code", _]))
{
    Console.Error.WriteLine("usage: VeltContent build <content folder> <program folder> [--code <folder with the program's assemblies>]");
    return 2;
}
try
{
    if (code is [_, var assemblies])
        CodeFolder.Load(assemblies);
    new ContentBuild(content, output).Run();
    return 0;
}
catch (AggregateException all) when (all.InnerExceptions.All(e => e is ContentException))
{
    foreach (ContentException e in all.InnerExceptions)
        Console.Error.WriteLine(e.ToBuildMessage());
    return 1;
}
catch (ContentException e)
{
    Console.Error.WriteLine(e.ToBuildMessage());
    return 1;
}
