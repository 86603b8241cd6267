-- Names and descriptions: English, as their rows have it | Japanese | Korean | Russian | Turkish.

return [[
Shard of {1} | {1}のかけら | {1}의 조각 | Осколок: {1} | {1} parçası
]]
