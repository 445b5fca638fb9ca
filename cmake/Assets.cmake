# Whatever the game reads while it runs lies in the folder "assets" beside its program.
set(made ${CMAKE_BINARY_DIR}/assets)
set(written ${CMAKE_SOURCE_DIR}/assets/content)

# Pictures, sounds and letters are the same for all builds: assets/CMakeLists.txt makes them once, and each build links them.
# Several builds may run at the same time, so they wait for one another there.
set(shared ${CMAKE_SOURCE_DIR}/build/assets)
file(MAKE_DIRECTORY ${shared} ${made})
set(alone flock ${shared}/lock ${CMAKE_COMMAND})
set(configure ${alone} -S assets -B ${shared} -G Ninja -D CMAKE_CXX_COMPILER=${CMAKE_CXX_COMPILER})
execute_process(COMMAND ${configure} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_QUIET ERROR_QUIET RESULT_VARIABLE error)
if(error) # such as when the game's folder had another name before
    execute_process(COMMAND ${configure} --fresh WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_QUIET COMMAND_ERROR_IS_FATAL ANY)
endif()
add_custom_target(shared_assets COMMAND ${alone} --build ${shared} COMMENT "Pictures, sounds and letters" VERBATIM)
foreach(folder pictures sounds fonts)
    file(REMOVE_RECURSE ${made}/${folder})
    file(CREATE_LINK ${shared}/${folder} ${made}/${folder} SYMBOLIC)
endforeach()

# What the game reads as people write it.
file(REMOVE_RECURSE ${made}/shaders)
file(CREATE_LINK ${CMAKE_SOURCE_DIR}/assets/shaders ${made}/shaders SYMBOLIC)
file(GLOB documents CONFIGURE_DEPENDS RELATIVE ${written}
    ${written}/*.json ${written}/garden/*levels.csv ${written}/garden/*growth.tsv ${written}/garden/*popups.xml)
set(copies "")
foreach(document ${documents})
    add_custom_command(OUTPUT ${made}/content/${document}
        COMMAND ${CMAKE_COMMAND} -E copy ${written}/${document} ${made}/content/${document}
        DEPENDS ${written}/${document} VERBATIM)
    list(APPEND copies ${made}/content/${document})
endforeach()

# The list of all of it, by which the program notices at its start what got lost on the way to a player.
add_custom_target(assets ALL
    COMMAND find -L pictures sounds fonts shaders content localization -type f > files.new
    COMMAND ${CMAKE_COMMAND} -E rename files.new files.txt
    DEPENDS ${copies} WORKING_DIRECTORY ${made} COMMENT "" VERBATIM)
add_dependencies(assets shared_assets content) # content: see Tools.cmake
