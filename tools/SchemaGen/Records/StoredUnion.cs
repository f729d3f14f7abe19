namespace SchemaGen;

/// <summary>A class or interface whose entries are stored with a number for their exact class.</summary>
sealed record StoredUnion(string Base, string Namespace, (int Tag, string Type)[] Tags);
