return [[
Shard of {1} = {1} parçası
Gold = Altın
Diamond = Elmas
]]
