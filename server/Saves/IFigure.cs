namespace Practice.Saves;

/// <summary>Somebody on the map who can be met and fought: a hero or a bot.</summary>
internal interface IFigure
{
    const string AtEase = "map", Fighting = "battle", Beaten = "post-battle";

    string Id { get; }

    string Name { get; }

    int Level { get; }

    string LocationId { get; }

    int X { get; set; }

    int Y { get; set; }

    string Status { get; set; }

    List<Troop> Troops { get; }

    int StepsTo(int x, int y) => Math.Abs(X - x) + Math.Abs(Y - y);
}
