[assembly: TestCollectionOrderer("Screen.Tests.RoadFirst", "Screen.Tests")]
