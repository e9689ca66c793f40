using QMNet;

namespace Tests.Net;

public class ServerUrlTests
{
    [Fact]
    public void Inserted_values_cannot_leave_their_place()
    {
        using var project = new TestProject();
        var (id, storage, count) = ("a/../b?c=d&e#ж", "forest/town 1", -2);
        Assert.EndsWith("/users/a%2F..%2Fb%3Fc%3Dd%26e%23%D0%B6/state?n=-2", ServerUrl.Http($"users/{id}/state?n={count}"));
        Assert.Equal("storages/forest/town%201/region:en", ServerUrl.Route($"storages/{storage:path}/{"region:en"}"));
        Assert.EndsWith("/x/forest%2Ftown%201?a=1", ServerUrl.Http($"x/{ServerUrl.Route($"{storage}?a=1"):ready}"));
    }
}
